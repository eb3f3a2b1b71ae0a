/*
 * Runs the session against a simulated device and backend, and checks what a change of account, an
 * odd answer or an older stored token leaves behind. The backend can replace, hold or fail its
 * next answer for a path, while the session's own code does the reading and storing.
 */
import { expect, test } from 'vitest';

import { Device, startApp } from '#/test-app';

import { morvaneSession } from './session';

const rolesPath = '/api/v1/customer/auth/roles';
/**
 * Encodes each value as JSON, so the address stored below, already a JSON string, is encoded
 * twice.
 */
const store = (device: Device, values: Record<string, unknown>) => {
  for (const [key, value] of Object.entries(values)) device.stored.set(key, JSON.stringify(value));
};

test('the token of an earlier version is taken over once', async () => {
  const device = new Device();
  // Empty strings count as no token: the search passes `morvane_token` and `corben_token` and
  // stops at 'older'.
  store(device, { morvane_token: '', corben_token: '', morvane_provider_token: 'older' });
  const { session } = await startApp({ device });
  expect(session.token).toBe('older');
  session.clear();
  // `clear` keeps the migration flag that the first start has set, so a token under an older key
  // is no longer looked at.
  store(device, { corben_token: 'left behind' });
  expect((await startApp({ device })).session.isLoggedIn).toBe(false);
});

// Provider mode needs a true flag and a status of approved or pending. The second row fails
// because null becomes 'none', the third because 'yes' doesn't count as true.
test.each([
  [{ content: { is_provider: 'TRUE', provider_status: 'pending' } }, true, 'pending'],
  [{ is_provider: 1, provider_status: null }, false, 'none'],
  [{ is_provider: 'yes', provider_status: 'approved' }, false, 'approved'],
])('the roles %j are read leniently', async (body, canUseProviderMode, providerStatus) => {
  const { backend, session } = await startApp({ as: 'customer' });
  backend.refuseNext(rolesPath, { status: 200, body });
  expect(await session.refreshRoles()).toBe(true);
  expect(session).toMatchObject({ canUseProviderMode, providerStatus, rolesLoaded: true });
});

test('roles that were asked for the last account say nothing about this one', async () => {
  const { backend, session } = await startApp({ as: 'provider' });
  const held = backend.holdNext(rolesPath);
  // Notes the provider's token before it waits; the customer's token differs when the answer
  // comes, so the roles in it are dropped.
  const late = session.refreshRoles();
  session.clear();
  session.saveToken(backend.signIn('customer'));
  held.release();
  expect(await late).toBe(false);
  expect(session.canUseProviderMode).toBe(false);
});

test('nonsense and silence leave the roles as they were', async () => {
  const { backend, session } = await startApp({ as: 'provider' });
  await session.refreshRoles();
  backend.refuseNext(rolesPath, { status: 200, body: [] });
  expect(await session.refreshRoles()).toBe(false);
  backend.failNext(rolesPath);
  expect(await session.refreshRoles()).toBe(false);
  expect(session).toMatchObject({ canUseProviderMode: true, rolesLoaded: true });
});

test('an application to sell services carries the place where the customer wants them', async () => {
  const { backend, device, session } = await startApp({ as: 'customer' });
  store(device, { corben_user_address: JSON.stringify({ zone_id: 'zone', lat: '23.8', lon: '90.4' }) });
  const form = {
    company_name: 'ঝকঝকে',
    company_phone: '+8801712345678',
    company_address: 'ঢাকা',
    contact_person_name: 'রিনা',
    contact_person_phone: '+8801712345678',
  };
  expect(await session.becomeProvider({ ...form, zone_id: 'older' })).toMatchObject({ statusCode: 200 });
  // `becomeProvider` changes no field of the session, so the new status shows only after the roles
  // are loaded again.
  await session.refreshRoles();
  const request = backend.requests.find(({ path }) => path.endsWith('become-provider'));
  expect(request?.body).toMatchObject({
    company_name: 'ঝকঝকে',
    zone_id: 'zone',
    latitude: '23.8',
    longitude: '90.4',
  });
  expect(session.providerStatus).toBe('pending');
});

test('a serviceman who signs out leaves nothing of his role to the next account', async () => {
  const { backend } = await startApp({ as: 'serviceman' });
  morvaneSession.clear();
  morvaneSession.saveToken(backend.signIn('customer'));
  expect(morvaneSession.submode).toBe('owner');
});
