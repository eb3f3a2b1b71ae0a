/*
 * Checks what `change` reports when the answer to accepting a booking request is lost, late or
 * misleading. Each test takes a fresh app from `withRequest`, disturbs `network.fetch`, and
 * compares the outcome with the message shown. The times follow the pauses in `checkDelays` and
 * `lateCheckDelays`, so they must change together.
 */
import { afterEach, expect, test, vi } from 'vitest';

import { network } from '#/platform/network';
import { PvBookingDetailsController } from '#/provider/feature/booking/pv-booking-details-controller';
import { UnconfirmedChange } from '#/shared/api/change';
import { news } from '#/shared/news/news';
import { loseAnswer, providerApp, told } from '#/test-app';
import { navigator } from '#/ui/navigator';
import { runForQuestion } from '#/ui/panels/confirm';
import { t } from '#/ui/texts';

afterEach(() => {
  vi.useRealTimers();
});

async function withRequest() {
  const app = await providerApp();
  const { state } = app.backend;
  const [request] = state.bookings.all((one) => one.booking_status === 'pending' && !one.provider_id);
  const id = request?.id ?? '';
  // Taken before any test replaces it, so that `mend` restores the working function.
  const { fetch } = network;
  const cut = () => {
    network.fetch = () => Promise.reject(new TypeError('fetch failed'));
  };
  const mend = () => {
    network.fetch = fetch;
  };
  return {
    ...app,
    cut,
    mend,
    id,
    accept: () => app.find(PvBookingDetailsController).acceptBookingRequest(id),
  };
}

test('what was done counts as done, though its answer is lost and the line stays away for seconds', async () => {
  const { accept, id, cut, mend } = await withRequest();
  const hear = vi.fn();
  news.on('booking', hear);
  vi.useFakeTimers();
  loseAnswer('', () => queueMicrotask(cut));
  const accepted = accept();
  // The checks at 0 and 2000 ms meet the cut line. The next is due at 4000 ms, and 3000 + 1200 =
  // 4200 ms goes just past it.
  await vi.advanceTimersByTimeAsync(3000);
  mend();
  await vi.advanceTimersByTimeAsync(1200);
  expect(await accepted).toBe(true);
  expect(hear).toHaveBeenCalledWith({ bookingId: id });
  expect(told()).toBe(t('now_accepted'));
});

test('who was told that nobody knows hears of it once the line is back, and isn’t asked any more', async () => {
  const { accept, id, cut, mend } = await withRequest();
  const question = navigator.dialog<boolean>(null, { title: '' });
  vi.useFakeTimers();
  loseAnswer('', () => queueMicrotask(cut));
  const accepted = runForQuestion(question, accept);
  // The pauses add up to 2000 + 2000 + 3000 + 5000 = 12,000 ms, so the checks run out before the
  // limit of 15 seconds and the outcome stays unknown.
  await vi.advanceTimersByTimeAsync(12_100);
  expect(await accepted).toBeInstanceOf(UnconfirmedChange);
  expect([told(), question.open]).toEqual([t('change_not_known'), false]);
  // Listens only from now on, because `change` has already told the news once. The call expected
  // below can thus only come from the late check, 5000 ms after the others ended.
  const hear = vi.fn();
  news.on('booking', hear);
  mend();
  await vi.advanceTimersByTimeAsync(5100);
  expect(hear).toHaveBeenCalledWith({ bookingId: id });
  expect(told()).toBe(t('now_accepted'));
});

test('what never arrived has failed, and where nobody can tell the user reads that', async () => {
  const { accept, cut, backend } = await withRequest();
  backend.failNext('/api/v1/provider/booking/request-accept/*');
  expect(await accept()).toBe(false);
  expect(told()).not.toBe(t('change_not_known'));
  vi.useFakeTimers();
  cut();
  const accepted = accept();
  await vi.advanceTimersByTimeAsync(12_100);
  expect(await accepted).toBeInstanceOf(UnconfirmedChange);
  expect(told()).toBe(t('change_not_known'));
});

test('what was cut off while the server still works on it is done, not refused', async () => {
  const { accept, mend } = await withRequest();
  const { fetch } = network;
  // `mend` comes first, so that the checks get through while the request itself arrives 600 ms
  // late. The check at 0 ms finds nothing done yet, and `look` must not count that as a no.
  network.fetch = (...request) => {
    mend();
    setTimeout(() => void fetch(...request), 600);
    return Promise.reject(new TypeError('network changed'));
  };
  expect(await accept()).toBe(true);
  expect(told()).toBe(t('now_accepted'));
});

test('what the browser has sent again by itself is done, though that is refused and nobody can be asked just then', async () => {
  const { accept, cut, mend, backend } = await withRequest();
  const { fetch } = network;
  // The clone is needed because a request's body can be read only once. The line is cut after the
  // refusal, so the first check fails; `look` must then ask again at 2000 ms instead of believing
  // the refusal.
  network.fetch = async (request) => {
    await fetch(request.clone());
    backend.refuseNext('/api/v1/provider/booking/request-accept/*');
    const refusal = await fetch(request);
    cut();
    return refusal;
  };
  vi.useFakeTimers();
  const accepted = accept();
  await vi.advanceTimersByTimeAsync(1000);
  mend();
  await vi.advanceTimersByTimeAsync(1200);
  expect(await accepted).toBe(true);
});
