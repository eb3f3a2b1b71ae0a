/*
 * Runs the team's controller, its form and the assignment of jobs against the backend of the test
 * app. Many of the cases are about doubt: an answer gets lost, a request goes out twice, or a form
 * is sent again. They compare what the caller is told with what the backend really holds. Each
 * test starts an app of its own with `providerApp`, so that no state passes from one to the next.
 */
import { expect, test, vi } from 'vitest';

import { network } from '#/platform/network';
import { Answer } from '#/shared/api/answer';
import { change, UnconfirmedChange } from '#/shared/api/change';
import { workBookingFor } from '#/shared/job/work-booking';
import { follow } from '#/shared/news/follow';
import { loseAnswer, providerApp, sendTwice, told } from '#/test-app';
import { t } from '#/ui/texts';

import { assignServiceman } from './assign-serviceman';
import { PvServicemanSetupController } from './pv-serviceman-setup-controller';
import { ServicemanForm } from './serviceman-form';

test.each([
  ['bookingId', 'regular'],
  ['subBookingId', 'repeat'],
] as const)('somebody else is sent to a job (%s), and its page shows him', async (id, type) => {
  const { backend, last } = await providerApp();
  const [from, to] = backend.state.servicemen.all(({ deleted_at }) => deleted_at === null);
  // A booking with a `series_id` is the repeat kind, which is opened by `subBookingId`; one
  // without it is regular.
  const job = backend.state.bookings.first(
    (one) =>
      one.serviceman_id === from?.id &&
      one.booking_status === 'accepted' &&
      (one.series_id !== null) === (type === 'repeat'),
  );
  const work = workBookingFor({ [id]: job?.id });
  await work?.load();
  // Only this subscription loads the booking again, so the last expectation also proves that
  // assigning gives news about `booking`.
  const stop = follow(['booking'], () => work?.load());
  if (work && to) await assignServiceman(work, { id: to.id, user: {} });
  expect(last(`/assign-serviceman/${job?.id}`)?.body).toMatchObject({
    booking_type: type,
    serviceman_id: to?.id,
  });
  // The reload may still be running when the assignment returns, hence the wait.
  await vi.waitFor(() => expect(work?.booking?.serviceman?.id).toBe(to?.id));
  stop?.();
});

test('that a man wasn’t sent is told by his name, also where the booking was changed since', async () => {
  const { backend } = await providerApp();
  const job = backend.state.bookings.first(
    (one) => one.serviceman_id !== null && one.booking_status === 'accepted' && !one.series_id,
  );
  const work = workBookingFor({ bookingId: job?.id })!;
  await work.load();
  const { fetch } = network;
  // No request gets through, so it stays unknown whether the assignment has arrived.
  network.fetch = () => Promise.reject(new TypeError('fetch failed'));
  // The fake clock has to be in place before the call, so that the waits it starts run on it.
  vi.useFakeTimers();
  const sent = assignServiceman(work, { id: 'another', user: { firstName: 'করিম' } });
  // Passes 12.1 seconds of waiting at once, after which the change must have ended as unconfirmed.
  await vi.advanceTimersByTimeAsync(12_100);
  expect(await sent).toBeInstanceOf(UnconfirmedChange);
  network.fetch = fetch;
  // Another change of the same booking succeeds, without a request of its own. The message about
  // the man must still come after it, and with his name.
  await change(Promise.resolve(new Answer(200, {})), { about: work.about });
  await vi.advanceTimersByTimeAsync(5100);
  vi.useRealTimers();
  expect(told()).toBe(t('serviceman_not_sent', { name: 'করিম' }));
});

const picture = new File(['x'], 'a.png', { type: 'image/png' });
/**
 * Valid values for the text fields of both steps. There is no `dialCode`, so the one from `begin`
 * stays: `01719999999` loses its leading 0 and is stored as `+8801719999999`.
 */
const karim = {
  firstName: 'করিম',
  lastName: 'মিয়া',
  phone: '01719999999',
  identityNumber: '1',
  identityType: 'nid',
  email: 'karim@example.com',
  password: 'secret-123',
  confirmation: 'secret-123',
};

test('a refused form goes out whole the second time, with what it was refused for corrected', async () => {
  const { backend, find } = await providerApp();
  const team = find(PvServicemanSetupController);
  const form = new ServicemanForm();
  // Bengali digits are accepted as a phone number, so the form itself finds no fault with it; the
  // refusal comes only from the server, where the number is taken.
  form.write({ ...karim, phone: '০১৭১১০০০০০৬', portrait: picture });
  // Only the identity picture is still missing.
  expect(form.isComplete('general')).toBe(false);
  form.documents.add(picture);
  expect([form.isComplete('general'), form.isComplete('account')]).toEqual([true, true]);

  const show = vi.fn();
  expect(await team.add(form, show), 'somebody has that number').toBe(false);
  // The refusal names the step to go back to and the field to correct.
  expect(show).toHaveBeenCalledWith('general', { phone: expect.any(String) });
  form.write({ phone: '01719999999' });
  expect(await team.add(form, show)).toBe(true);
  const account = backend.state.accountBy('01719999999');
  expect(account?.phone).toBe('+8801719999999');
  // One picture, not two: the refused attempt left nothing behind, and the second one carried the
  // files again.
  expect(account?.identification_images).toHaveLength(1);
  expect(account?.picture).toBeTruthy();
});

test('what arrived without an answer is done, for somebody new and for a new picture', async () => {
  const { backend, find } = await providerApp();
  const team = find(PvServicemanSetupController);
  const form = new ServicemanForm();
  form.write({ ...karim, portrait: picture });
  form.documents.add(picture);
  const show = vi.fn();
  loseAnswer('/provider/serviceman');
  expect(await team.add(form, show)).toBe(true);
  const account = backend.state.accountBy('01719999999');
  // Stands for a later visit. The draft has no passwords, so they are written again along with the
  // corrected name.
  const again = new ServicemanForm();
  again.restore(form.written);
  again.write({ ...karim, lastName: 'হোসেন' });
  // The third argument is the form that was sent before. With it, the new name goes to the account
  // that exists already, and no second one is needed.
  expect(await team.add(again, show, form), 'corrected on another visit').toBe(true);
  expect(account).toMatchObject({ last_name: 'হোসেন', identification_images: [expect.any(String)] });
  // The request needs the id of the serviceman, which differs from that of his account.
  const { id = '' } = backend.state.servicemen.first(({ user_id }) => user_id === account?.id) ?? {};

  const change = await team.begin(id);
  if (!(change instanceof ServicemanForm)) throw new Error('He is not in the team');
  change.documents.add(picture);
  loseAnswer(`/serviceman/${id}`);
  // The picture sent at the start is kept and the new one is added, which makes two.
  expect(await team.update(change, { withPassword: false }, show)).toBe(true);
  expect(account?.identification_images).toHaveLength(2);
});

test('who was added by a request that the browser has sent again by itself is in the team', async () => {
  const { find } = await providerApp();
  const form = new ServicemanForm();
  form.write({ ...karim, portrait: picture });
  form.documents.add(picture);
  // The backend gets the same request twice, though the form is sent once. `told()` is the text of
  // the expectation, so a failure shows what the user has read.
  sendTwice('/provider/serviceman');
  expect(await find(PvServicemanSetupController).add(form, vi.fn()), told()).toBe(true);
});

test('who is in the team already is not added again, whatever password is typed for him', async () => {
  const { backend, find } = await providerApp();
  const add = (password: string) => {
    const form = new ServicemanForm();
    form.write({ ...karim, password, confirmation: password, portrait: picture });
    form.documents.add(picture);
    return find(PvServicemanSetupController).add(form, vi.fn());
  };
  // The elements are awaited one after the other, so the first man is in the team before the
  // second attempt starts.
  expect([await add('secret-123'), await add('another-1')]).toEqual([true, false]);
  expect(told()).not.toBe(t('serviceman_added_successfully'));
  // Now the team can't be read, so the attempt must not pass for a success.
  backend.refuseNext('GET /api/v1/provider/serviceman', { status: 500 });
  expect(await add('another-1'), 'where nobody says who is in it').toBe(false);
});

test('what another device has done is not turned back', async () => {
  const { backend, find } = await providerApp();
  const team = find(PvServicemanSetupController);
  await team.getAllServicemanList();
  const [one] = team.servicemanList.items ?? [];
  // Accounts are found by the id in `user`, not by the id of the serviceman.
  const account = backend.state.accounts.get(one?.user.id ?? '');
  if (!one || !account) throw new Error('Nobody works there');
  // Both calls ask for the same state. If each one merely flipped it, `is_active` would go from 1
  // to 0 and back to 1.
  await team.changeServicemanStatus(one.id, false);
  expect(account.is_active).toBe(0);
  await team.changeServicemanStatus(one.id, false);
  expect(account.is_active).toBe(0);
});

test('a tap that the server has no time for is answered', async () => {
  const { backend, find } = await providerApp();
  const team = find(PvServicemanSetupController);
  await team.getAllServicemanList();
  const { id = '' } = team.servicemanList.items?.[0] ?? {};
  // Refuses the request that reads him. Its message has to reach the user, and the change has to
  // report `false`.
  backend.refuseNext(`GET /api/v1/provider/serviceman/${id}`, { status: 429, message: 'Too many tries' });
  expect(await team.changeServicemanStatus(id, false)).toBe(false);
  expect(told()).toBe('Too many tries');
});
