/*
 * Runs the sign-in, registration, one-time code and sign-out flows against a test app with its own
 * backend. Each test starts the app in a given state, calls a controller or code function, and
 * then checks the session, the stack of pages and what the backend received or stored. Several
 * tests make the backend lose or replace an answer, which has to be arranged before the call that
 * it concerns.
 */
import { expect, test } from 'vitest';

import { codePage } from '#/customer/feature/auth/redirect';
import { UserController } from '#/customer/feature/profile/user-controller';
import { network } from '#/platform/network';
import { preferences } from '#/platform/preferences';
import { savedAddress } from '#/shared/address/saved-address';
import { checkCode, sendCode } from '#/shared/auth/one-time-codes';
import { rememberedSignIn } from '#/shared/auth/remembered-sign-in';
import { customerApp, loseAnswer } from '#/test-app';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';

import { SplashController } from '../splash/splash-controller';
import { AuthController } from './auth-controller';

const phone = (value: string) => ({ kind: 'phone', value }) as const;

async function start(options: Parameters<typeof customerApp>[0] = {}) {
  const app = await customerApp(options);
  return { ...app, auth: app.find(AuthController) };
}

/**
 * The whole stack, with the bottom page first, so a test also sees what the back button would lead
 * to.
 */
const addresses = () => navigator.pages.map((page) => page.address);

test('a sign-in goes on to the wanted page with its parameters, and home lies below it', async () => {
  const { auth, session } = await start({ page: '/sign-in' });
  const login = { identity: phone('+8801711000001'), password: '12345678' };
  // The sign-in page itself must be gone from the stack afterwards, or going back would show the
  // form to a customer who is already signed in.
  await auth.login(login, { redirect: '/booking-list?isFromMenu=true&initialTab=2' });
  expect(session.isLoggedIn).toBe(true);
  expect(addresses()).toEqual(['/home', '/booking-list?isFromMenu=true&initialTab=2']);
});

// None of these may be opened as the wanted page. A single entry is expected because home isn't
// stacked on itself.
test.each(['/sign-up', 'https://elsewhere.example/x', undefined, 'null', '/'])(
  'after a sign-in on the way to %s there is home',
  async (redirect) => {
    const { auth } = await start({ page: '/sign-in' });
    await auth.login({ identity: phone('+8801711000001'), password: '12345678' }, { redirect });
    expect(addresses()).toEqual(['/home']);
  },
);

test('a late answer signs nobody in who has left the page', async () => {
  const { auth, session } = await start();
  navigator.to('/sign-in');
  // Not awaited, so that the page is left while the request is under way. `login` has already
  // noted the current page by then and finds it left when the answer comes.
  void auth.login({ identity: phone('+8801711000001'), password: '12345678' });
  navigator.back();
  // Gives the answer time to arrive; checked at once, the session would be empty in any case.
  await new Promise((later) => setTimeout(later, 50));
  expect([session.isLoggedIn, navigator.address]).toEqual([false, '/']);
});

// After the lost answer the controller tries to sign in. With 0 this yields a token and leads
// home; with 1 the account is still unverified, so the page for the code opens.
test.each([0, 1])(
  'who registers though the answer gets lost is in (phone to be proved: %i)',
  async (toProve) => {
    const { auth, session } = await start({ page: '/sign-up', settings: { phone_verification: toProve } });
    const names = { firstName: 'মিতু', lastName: 'আক্তার', email: 'mitu@example.com' };
    const [password, confirmPassword] = ['gopon-kotha', 'gopon-kotha'];
    loseAnswer('/auth/registration');
    const body = { ...names, phone: '+8801819000111', password, confirmPassword };
    await auth.registration(body, { fields: {}, files: [] });
    expect(session.isLoggedIn).toBe(!toProve);
    expect(navigator.address).toMatch(toProve ? /^\/verification/ : /^\/home/);
  },
);

// The typed password is the one that opens this account in the tests above. A trial sign-in would
// therefore succeed, and the missing session shows that there was none.
test('a phone that somebody has already is told as taken, and nobody tries the typed password there', async () => {
  const { auth, session } = await start({ page: '/sign-up' });
  const [password, confirmPassword] = ['12345678', '12345678'];
  const body = { firstName: 'মিতু', lastName: 'আক্তার', email: 'mitu@example.com', password, confirmPassword };
  const refusals = await auth.registration({ ...body, phone: '+8801711000001' }, { fields: {}, files: [] });
  expect([session.isLoggedIn, refusals?.phone]).toEqual([false, expect.any(String)]);
});

test('who registers and isn’t signed in by that is asked to sign in', async () => {
  const { auth, backend } = await start({ page: '/sign-up' });
  // The code reports success but there is no token in the content. As no sign-in was tried and no
  // verification is required, only the sign-in page remains.
  const answer = { response_code: 'registration_200', content: null };
  backend.refuseNext('/api/v1/customer/auth/registration', { status: 200, raw: JSON.stringify(answer) });
  await auth.registration({ phone: '+8801819000111', password: 'gopon-kotha' }, { fields: {}, files: [] });
  expect(navigator.address).toMatch(/^\/sign-in/);
});

test('whoever came with Google, and whose registration got no answer, is let in by a code to the same phone', async () => {
  const { auth, backend } = await start({ page: '/update-profile' });
  const email = 'mitu@example.com';
  backend.codes.prove(email);
  const customer = { firstName: 'মিতু', lastName: 'আক্তার', email, phone: '+8801819000111' };
  const more = { fields: {}, files: [] };
  const taken = { ...customer, phone: '+8801711000004' };
  // An ordinary refusal: no earlier request for this number is pending, so the error goes back to
  // the form, and the number isn't kept as unanswered.
  expect(await auth.registerWithSocialMedia(taken, more)).toHaveProperty('phone');
  loseAnswer('/registration-with-social-media');
  await auth.registerWithSocialMedia(customer, more);
  // The lost request has created the account, so the server now refuses the phone as taken. Since
  // the same number was kept as unanswered, that refusal counts as success and a code is asked for
  // instead of showing an error.
  expect(await auth.registerWithSocialMedia(customer, more)).toBeUndefined();
  expect(navigator.address).toMatch(/^\/verification.*otp-login/);
});

test('another code is asked for exactly as the first one was', async () => {
  const { last, backend } = await start({ settings: { firebase_otp_verification: 0 } });
  const first = await sendCode('otp-login', phone('+8801819000111'));
  if (!first) throw new Error('No code was sent');
  backend.configuration('customer').firebase_otp_verification = 1;
  // The app has to load the changed setting first; otherwise the second request would go the same
  // way even without `again`.
  await find(SplashController).getConfigData();
  await sendCode('otp-login', first.identity, { again: first });
  const asked = backend.requests.filter(({ path }) => path.endsWith('/send-otp')).map(({ body }) => body);
  expect(asked).toEqual([
    { identity: '+8801819000111', identity_type: 'phone', check_user: 0 },
    { identity: '+8801819000111', identity_type: 'phone', check_user: 0 },
  ]);
  expect(last('/phone-verification')).toBeUndefined();
});

test('where a browser has no phone service the server sends the codes', async () => {
  const { last } = await start({ settings: { firebase_otp_verification: 1 } });
  network.hasStandIn = false;
  // No session means that the code didn't go through the phone service, although the setting asks
  // for it.
  expect((await sendCode('otp-login', phone('+8801819000111')))?.session).toBeUndefined();
  expect(last('/send-otp')).toBeDefined();
});

test('a changed phone that is proved through the phone service begins no session', async () => {
  const { auth, session, backend, last } = await start({
    as: 'customer',
    page: '/profile-edit',
    settings: { firebase_otp_verification: 1 },
  });
  // Kept for the comparison at the end: the session must hold this same token after the code is
  // proved.
  const { token } = session;
  auth.sendVerificationCode('profile', phone('+8801711000004'));
  expect(addresses()).toHaveLength(2);
  const sent = await sendCode('profile', phone('+8801711000004'));
  if (!sent) throw new Error('No code was sent');
  const code = backend.codes.get('+8801711000004') ?? '';
  const answer = await checkCode(sent, code);
  // Makes sure that the answer does offer a token. Without one, an unchanged session would prove
  // nothing.
  expect(answer.content).toHaveProperty('token');
  await auth.codeProved(answer, sent, code);
  expect(last('firebase-auth-verify')?.body).toMatchObject({ sessionInfo: sent.session });
  expect(session.token).toBe(token);
  // The page for the code was opened on top of the profile form, so closing it goes back to the
  // form instead of opening home.
  expect(addresses()).toEqual(['/profile-edit']);
});

test('no code and no session stands in an address', async () => {
  await start();
  const identity = phone('+8801711000001');
  navigator.to(codePage({ use: 'otp-login', identity, session: 'geheim' }));
  // The code is encoded inside the link, so its digits wouldn't show up in the address. That is
  // why the check below also looks for `token=`.
  const link = btoa(JSON.stringify({ identity: '+8801711000001', identity_type: 'phone', otp: '123456' }));
  navigator.to(`/change-password?token=${link}`);
  expect(addresses().join()).not.toMatch(/geheim|123456|token=/);
  expect(navigator.address).toMatch(/^\/change-password\?carried=/);
});

test('signing out leaves nothing of the account, and the server hears it from the one who leaves', async () => {
  const { auth, session, backend } = await start({ as: 'customer', page: '/profile' });
  // Read before signing out, because the backend's records are looked up by this token afterwards.
  const { token } = session;
  await auth.updateToken();
  // Proves that the device is registered, so that the empty list later means a removal.
  expect(backend.state.devices.get(token ?? '')).toBe('test-device');
  const guest = preferences.text('guest_id');
  preferences.set('corben_search_history', ['ac']);
  preferences.set('corben_user_number', '+8801711000001');
  auth.signOut();
  expect(session.isLoggedIn).toBe(false);
  expect(navigator.address).toBe('/');
  // `signOut` returns without waiting for the server, so the end of the token has to be polled
  // for.
  await expect.poll(() => backend.state.endedTokens.has(token ?? '')).toBe(true);
  expect(backend.state.devices.size).toBe(0);
  // The place itself stays for the next visit; only the contact person is blanked.
  expect(savedAddress.read()).toMatchObject({
    address: 'ধানমন্ডি, ঢাকা',
    contactPersonName: '',
    contactPersonNumber: '',
  });
  expect(preferences.has('corben_search_history')).toBe(false);
  // These two entries outlive the account's session, unlike the search history.
  expect([preferences.text('guest_id'), preferences.text('corben_user_number')]).toEqual([
    guest,
    '+8801711000001',
  ]);
});

test('no sign-in form offers an account that was deleted', async () => {
  const { backend } = await start({ as: 'customer' });
  // Despite the method's name, status 200 makes this a successful answer, so `removeUser` takes
  // the account as deleted.
  backend.refuseNext('/api/v1/customer/remove-account', { status: 200 });
  await rememberedSignIn('customer').save({ number: '+8801711000001', password: '' });
  expect(await find(UserController).removeUser()).toBe(true);
  await expect.poll(() => rememberedSignIn('customer').read()).toMatchObject({ number: '' });
});
