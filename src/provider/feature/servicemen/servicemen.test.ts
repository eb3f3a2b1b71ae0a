import { expect, test, vi } from 'vitest';

import { workOn } from '#/shared/job/work-booking';
import { loseAnswer, providerApp } from '#/test-app';

import { assignServiceman } from './assign-serviceman';
import { PvServicemanSetupController } from './pv-serviceman-setup-controller';
import { ServicemanForm } from './serviceman-form';

test.each([
  ['bookingId', 'regular'],
  ['subBookingId', 'repeat'],
] as const)('somebody else is sent to a job (%s), and its page shows him', async (id, type) => {
  const { backend, last } = await providerApp();
  const [from, to] = backend.state.servicemen.all(({ deleted_at }) => deleted_at === null);
  const job = backend.state.bookings.first(
    (one) =>
      one.serviceman_id === from?.id &&
      one.booking_status === 'accepted' &&
      (one.series_id !== null) === (type === 'repeat'),
  );
  const work = workOn({ [id]: job?.id });
  await work?.load();
  const stop = work?.follow();
  if (work && to) await assignServiceman(work, to);
  expect(last(`/assign-serviceman/${job?.id}`)?.body).toMatchObject({
    booking_type: type,
    serviceman_id: to?.id,
  });
  await vi.waitFor(() => expect(work?.booking?.serviceman?.id).toBe(to?.id));
  stop?.();
});

test('a refused form goes out whole the second time, and the team has one more', async () => {
  const { backend, find } = await providerApp();
  const team = find(PvServicemanSetupController);
  await team.getAllServicemanList();
  const { total } = team.servicemanList;
  const form = new ServicemanForm();
  const picture = new File(['x'], 'a.png', { type: 'image/png' });
  const typed = { firstName: 'করিম', lastName: 'মিয়া', phone: '০১৭১১০০০০০৬', identityNumber: '1' };
  form.values = { ...form.values, ...typed, email: 'karim@example.com' };
  form.write('password', 'secret-123');
  form.write('confirmation', 'secret-123');
  form.identityType = 'nid';
  form.portrait = picture;
  expect(form.isComplete('general')).toBe(false);
  form.documents.add(picture);
  expect([form.isComplete('general'), form.isComplete('account')]).toEqual([true, true]);

  expect(await team.save(form, { withPassword: true }), 'somebody has that number').toBe(false);
  expect(form.refusedStep).toBe('general');
  form.write('phone', '01719999999');
  expect(await team.save(form, { withPassword: true })).toBe(true);
  await vi.waitFor(() => expect(team.servicemanList.total).toBe(total + 1));
  const account = backend.state.accountBy('01719999999');
  expect(account?.phone).toBe('+8801719999999');
  expect(account?.identification_images).toHaveLength(1);
  expect(account?.picture).toBeTruthy();
});

test('somebody whose answer got lost is in the team once, with what was changed since', async () => {
  const { backend, find } = await providerApp();
  const team = find(PvServicemanSetupController);
  const form = team.newForm;
  const picture = new File(['x'], 'a.png', { type: 'image/png' });
  const typed = { firstName: 'করিম', lastName: 'মিয়া', phone: '01719999999', identityNumber: '1' };
  form.values = { ...form.values, ...typed, email: 'karim@example.com' };
  form.write('password', 'secret-123');
  form.write('confirmation', 'secret-123');
  form.identityType = 'nid';
  form.documents.add(picture);
  loseAnswer();
  expect(await team.save(form, { withPassword: true })).toBe(false);
  expect(team.newForm).toBe(form);

  form.write('lastName', 'শেখ');
  expect(await team.save(form, { withPassword: true })).toBe(true);
  const account = backend.state.accountBy('01719999999');
  expect(account?.last_name).toBe('শেখ');
  expect(account?.identification_images).toHaveLength(1);
  expect(team.newForm.values.firstName).toBe('');
});

test('what another device has done is not turned back', async () => {
  const { backend, find } = await providerApp();
  const team = find(PvServicemanSetupController);
  await team.getAllServicemanList();
  const [one] = team.servicemanList.items ?? [];
  const account = backend.state.accounts.get(one?.user.id ?? '');
  if (!one || !account) throw new Error('Nobody works there');
  await team.changeServicemanStatus(one.id, false);
  expect(account.is_active).toBe(0);
  await team.changeServicemanStatus(one.id, false);
  expect(account.is_active).toBe(0);
  await vi.waitFor(() => expect(team.servicemanList.items?.[0]?.user.isActive).toBe(false));
});
