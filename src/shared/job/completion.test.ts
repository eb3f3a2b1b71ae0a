/*
 * Tests how a job is completed, with real WorkBooking and Completion objects against the backend
 * of the test app. ongoingJob prepares a job with a chosen status and one picked photo, and each
 * test then calls changeBookingStatus or completePaid. The returned booking is the backend's own
 * row: tests write to it to play the server's side, and read it to see what was stored. The work
 * object learns of such writes only when it loads the booking again.
 */
import { afterEach, expect, test, vi } from 'vitest';

import { UnconfirmedChange } from '#/shared/api/change';
import { PriceConverter } from '#/shared/money/price-converter';
import { loseAnswer, loseLine, providerApp, servicemanApp } from '#/test-app';
import { toastPlace } from '#/ui/messages';
import { t } from '#/ui/texts';

import { WorkBooking } from './work-booking';

const photo = new File(['x'], 'after.png', { type: 'image/png' });

// Two tests below use fake timers. Left in place, they would stop the timeouts that later tests
// wait for.
afterEach(() => {
  vi.useRealTimers();
});

/** Opens an ongoing job that can only be completed with the customer's code. */
async function ongoingJob(start: typeof providerApp | typeof servicemanApp, settings: object = {}) {
  const { backend } = await start({ settings });
  // Bookings of a series are left out because their status goes to another address, which the
  // counter below would miss. Paid ones are left out so that there is still cash to take.
  const booking = backend.state.bookings.all(
    (one) => one.booking_status === 'ongoing' && !one.repeat && !one.series_id && !one.is_paid,
  )[0];
  if (!booking) throw new Error('Nobody works');
  const work = new WorkBooking('regular', booking.id);
  await work.load();
  const { completion } = work;
  completion.choose('completed');
  completion.pickedPhotoList = [photo];
  // The slash in front matters: '/payment-status-update/' doesn't contain '/status-update/', so
  // payments aren't counted.
  const sent = () => backend.requests.filter(({ path }) => path.includes('/status-update/')).length;
  return { backend, booking, code: booking.booking_otp ?? '', work, completion, sent };
}

test.each([
  ['provider', providerApp],
  ['serviceman', servicemanApp],
])('a wrong code costs the %s neither photos nor code', async (_, start) => {
  const { booking, code, work, completion } = await ongoingJob(start);
  // The code must not be empty here. With an empty one, the refusal would open the sheet that asks
  // for a code instead of setting isWrongOtp.
  completion.setOtp('000000');
  expect(await completion.changeBookingStatus('completed')).toBe(false);
  expect(completion).toMatchObject({ isWrongOtp: true, otp: '000000', pickedPhotoList: [photo] });

  // Loading the booking again must not clear what the user has entered, as only an accepted change
  // may do that.
  await work.load();
  expect(completion).toMatchObject({ needsOtp: true, otp: '000000', pickedPhotoList: [photo] });

  completion.setOtp(code);
  expect(await completion.changeBookingStatus('completed')).toBe(true);
  expect(booking).toMatchObject({ booking_status: 'completed', evidence_photos: [expect.any(String)] });
  expect(work.booking?.bookingStatus).toBe('completed');
  expect(completion).toMatchObject({ otp: '', pickedPhotoList: [] });
});

test.each(['cash_after_service', 'bkash'])(
  'who ends a job that was paid by %s hears of just the cash',
  async (method) => {
    const { booking, code, work, completion } = await ongoingJob(providerApp);
    completion.setOtp(code);
    // The row changes after the booking was loaded, as if the customer had just paid online. The
    // work object still expects cash, so only the reload in tellCash can find out that none was
    // taken.
    if (method !== 'cash_after_service') Object.assign(booking, { payment_method: method, is_paid: 1 });
    // Read before the change, because the booking counts as paid in cash afterwards.
    const { cashDue } = work;
    expect(await completion.changeBookingStatus('completed')).toBe(true);
    await work.load();
    const cash = t('cash_at_the_end', { amount: PriceConverter.exactly(cashDue) });
    const text = [t('work_has_ended'), ...(method === 'bkash' ? [] : [cash])].join(' · ');
    // changeBookingStatus doesn't wait for tellCash, so the message may appear some time after it
    // has returned.
    await vi.waitFor(() => expect(toastPlace.shown?.content).toMatchObject({ props: { message: text } }));
  },
);

test('a lost network costs neither photos nor code, and a second tap sends nothing', async () => {
  const { backend, booking, code, completion, sent } = await ongoingJob(providerApp);
  completion.setOtp(code);
  backend.failNext(`/api/v1/provider/booking/status-update/${booking.id}`);
  // The first call sets isStatusUpdating before it waits for anything, so the second returns false
  // without a request. Both answers are false, but for different reasons, and just one request is
  // counted.
  const answers = [completion.changeBookingStatus('completed'), completion.changeBookingStatus('completed')];
  expect(await Promise.all(answers)).toEqual([false, false]);
  expect(sent()).toBe(1);
  expect(completion).toMatchObject({ otp: code, pickedPhotoList: [photo] });
  expect(await completion.changeBookingStatus('completed')).toBe(true);
});

test('a booking is completed when only the answer was lost', async () => {
  const { code, completion } = await ongoingJob(providerApp);
  completion.setOtp(code);
  // The server completes the booking, but the app doesn't hear of it. The change can still count
  // as done because moveTo passes an isDone that compares the booking's status with the wanted
  // one.
  loseAnswer();
  expect(await completion.changeBookingStatus('completed')).toBe(true);
  expect(completion.pickedPhotoList).toEqual([]);
});

test('a start that is known late leaves the photo and the code of what comes next, and no photo goes out twice', async () => {
  const { booking, code, work, completion, sent } = await ongoingJob(servicemanApp);
  // Puts the job back to before its start, so that 'ongoing' is the next step. The photo is
  // removed below because moveTo sends all picked photos with whatever status it sets.
  booking.booking_status = 'accepted';
  await work.load();
  completion.pickedPhotoList = [];
  // Just these two functions are faked; other sources of time, such as Date, stay real.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  /** Changes the status on the server, but loses all responses until the returned function is called. */
  const unheard = async (status: 'ongoing' | 'completed') => {
    const mend = loseLine();
    const moved = completion.changeBookingStatus(status);
    // By 16 seconds the app has stopped waiting for the answer, and the result is an
    // UnconfirmedChange, which moveTo keeps under its status.
    await vi.advanceTimersByTimeAsync(16_000);
    expect(await moved).toBeInstanceOf(UnconfirmedChange);
    return mend;
  };
  const mend = await unheard('ongoing');
  completion.choose('completed');
  completion.pickedPhotoList = [photo];
  completion.setOtp(code);
  mend();
  // Gives the app time to learn that the start did work, which then runs the clean-up that moveTo
  // has prepared for it.
  await vi.advanceTimersByTimeAsync(6000);
  expect(work.booking?.bookingStatus).toBe('ongoing');
  // The late clean-up removes only what went out with the start: no photos, an empty code and the
  // choice 'ongoing'. What was entered since then differs from that, so it stays.
  expect(completion).toMatchObject({ status: 'completed', otp: code, pickedPhotoList: [photo] });

  const mendAgain = await unheard('completed');
  // With the line still dead, the look at the earlier request finds no answer. The result is
  // false, and nothing is sent, as the photo may already be stored.
  expect(await completion.changeBookingStatus('completed')).toBe(false);
  mendAgain();
  expect(await completion.changeBookingStatus('completed')).toBe(true);
  // Two requests in all: one start and one completion. The last call found the earlier completion
  // done and sent nothing, so there is one stored photo and not two.
  expect([sent(), booking.evidence_photos.length]).toEqual([2, 1]);
  expect(completion).toMatchObject({ status: 'completed', otp: '', pickedPhotoList: [] });
});

test('a serviceman completes a job only once it is paid, and is not paid twice', async () => {
  const settings = { booking_otp_verification: 0, service_complete_photo_evidence: 0 };
  const { backend, booking, completion, sent } = await ongoingJob(servicemanApp, settings);
  backend.configuration('provider').booking_otp_verification = 0;
  const address = '/api/v1/serviceman/booking';
  // A refused payment has to stop completePaid before it touches the status, because the payment
  // can't be marked once the job is completed.
  backend.refuseNext(`${address}/payment-status-update/${booking.id}`);
  expect(await completion.completePaid()).toBe(false);
  expect(sent()).toBe(0);

  // Now the payment goes through and the completion fails, which leaves a paid job that is still
  // ongoing.
  backend.refuseNext(`${address}/status-update/${booking.id}`);
  expect(await completion.completePaid()).toBe(false);
  expect(booking).toMatchObject({ is_paid: 1, booking_status: 'ongoing' });
  expect(await completion.completePaid()).toBe(true);
  // Three taps, but two payment requests: the refused one and the accepted one. On the third tap
  // the booking is already known as paid, so completePaid goes straight to the status.
  expect(backend.requests.filter(({ path }) => path.includes('/payment-status-update/'))).toHaveLength(2);
});

test('cash for extra work beside a transfer says nothing about the transfer', async () => {
  const settings = { booking_otp_verification: 0, service_complete_photo_evidence: 0 };
  const { backend, booking, completion, work } = await ongoingJob(servicemanApp, settings);
  backend.configuration('provider').booking_otp_verification = 0;
  const proof = [{ key: 'sender_number', value: '01711000001' }];
  Object.assign(booking, { payment_method: 'offline_payment', offline_payment: proof });
  // completePaid decides by the loaded booking and not by the row, so the reported transfer has to
  // be loaded first. It then skips the payment, and is_paid stays 0.
  await work.load();
  expect(await completion.completePaid()).toBe(true);
  expect(booking).toMatchObject({ is_paid: 0, booking_status: 'completed' });
});

test('one tap says that the cash is there and the job done, also when the first of it is known late', async () => {
  const settings = { booking_otp_verification: 0, service_complete_photo_evidence: 0 };
  const { backend, booking, completion } = await ongoingJob(servicemanApp, settings);
  backend.configuration('provider').booking_otp_verification = 0;
  vi.useFakeTimers();
  const mend = loseLine();
  const tapped = completion.completePaid();
  await vi.advanceTimersByTimeAsync(16_000);
  // The tap has to end first, as isStatusUpdating would otherwise turn away the completion that
  // follows later.
  await tapped;
  // The server has the payment, but the app doesn't know it yet, so it hasn't asked for the
  // completion.
  expect(booking).toMatchObject({ is_paid: 1, booking_status: 'ongoing' });
  mend();
  // Once the payment is known, the function given to whenDone completes the job without another
  // tap, provided that the user is still on the same page.
  await vi.advanceTimersByTimeAsync(6000);
  expect(booking.booking_status).toBe('completed');
});
