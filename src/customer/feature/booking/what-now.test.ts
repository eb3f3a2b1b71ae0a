/*
 * Checks the titles and texts that `whatNow` gives customers and `workNow` gives those who do the
 * job. Each test first starts the app with `customerApp`, because the texts depend on its
 * language, session and settings. Tests about time then fix the clock and compare the result with
 * a full sentence or a text key. Several tests ask both functions about the same booking, so that
 * the two sides can't drift apart.
 */
import { afterEach, expect, test, vi } from 'vitest';

import { BookingDetailsContent } from '#/shared/booking/booking-model';
import { crmStatusLabel } from '#/shared/crm/crm-status';
import { workNow } from '#/shared/job/work-now';
import { asRead, customerApp } from '#/test-app';
import { t } from '#/ui/texts';

import { whatNow } from './what-now';

// The fake clock is global, so a test that left it on would give the next one a wrong present.
afterEach(() => {
  vi.useRealTimers();
});

// Traces one accepted booking through its day. At 10:40 a visit planned for 10:00 is only 40
// minutes overdue, so the title still says that somebody will come today. At 22:49 it says when
// they were to come. A visit that is due names the day alone; one that is late names the time as
// well.
test.each([
  ['2027-03-05 09:00', '2027-03-05 10:00:00', 'আজ আসবেন'],
  ['2027-03-05 10:40', '2027-03-05 10:00:00', 'আজ আসবেন'],
  ['2027-03-05 22:49', '2027-03-05 10:00:00', 'আজ সকাল ১০টায় আসার কথা ছিল'],
  ['2027-03-06 09:00', '2027-03-05 20:30:00', 'গতকাল রাত ৮:৩০টায় আসার কথা ছিল'],
  ['2027-03-05 09:00', '2027-03-20 10:00:00', '২০ মার্চ আসবেন'],
])('at %s a booking for %s says "%s"', async (now, serviceSchedule, title) => {
  await customerApp();
  // Only `Date` is faked. Timers stay real, so code that waits for them can still finish.
  vi.useFakeTimers({ now: new Date(now), toFake: ['Date'] });
  const { title: shown } = whatNow(
    { bookingStatus: 'accepted', serviceSchedule },
    { handOverCode: false, review: false },
  );
  expect(asRead(shown)).toBe(title);
});

// A visit at 01:00 on 8 March counts as the night of 7 March. At 23:00 on the 7th it is therefore
// "tonight", not "tomorrow". Once midnight has passed, at 00:30, it is simply today, and by 09:00
// it belongs to last night.
test('what begins before dawn belongs to the night of the day before, also where the time is not said', async () => {
  await customerApp();
  const booking = { bookingStatus: 'accepted', serviceSchedule: '2027-03-08 01:00:00' } as const;
  const titles = (now: string) => {
    vi.useFakeTimers({ now: new Date(now), toFake: ['Date'] });
    const { title } = whatNow(booking, { handOverCode: false, review: false });
    return [title, workNow(booking).title].map(asRead);
  };
  expect(titles('2027-03-07 23:00')).toEqual(['আজ দিবাগত রাতে আসবেন', 'শুরু আজ দিবাগত রাত ১টায়']);
  expect(titles('2027-03-08 00:30')).toEqual(['আজ আসবেন', 'শুরু আজ রাত ১টায়']);
  expect(titles('2027-03-08 09:00')[0]).toBe('গতকাল দিবাগত রাত ১টায় আসার কথা ছিল');
});

// The schedule says 12:29, but the job was accepted at 07:05 UTC, which is 13:05 at UTC+6. The
// hour of grace runs from 13:05: at 14:00 the job is still on time, at 14:05 it is late, and the
// text names 13:05 instead of 12:29.
test('work that is to begin at once is late an hour after somebody took it, for both sides', async () => {
  await customerApp();
  const booking = BookingDetailsContent.fromJson({
    booking_status: 'accepted',
    service_schedule: '2027-03-05 12:29:00',
    status_histories: [{ booking_status: 'accepted', created_at: '2027-03-05T07:05:00.000000Z' }],
  });
  const titles = (now: string) => {
    vi.useFakeTimers({ now: new Date(now), toFake: ['Date'] });
    const { title } = whatNow(booking, { handOverCode: false, review: false });
    return [title, workNow(booking).title].map(asRead);
  };
  expect(titles('2027-03-05 14:00')).toEqual(['আজ আসবেন', 'যত তাড়াতাড়ি সম্ভব']);
  expect(titles('2027-03-05 14:05')).toEqual(['আজ দুপুর ১:০৫টায় আসার কথা ছিল', 'আজ দুপুর ১:০৫টায় শুরু হওয়ার কথা ছিল']);
});

// Fixes the limit to the minute for a pending booking at 10:00: 10:59 isn't late yet, 11:00 is.
// The advice to cancel is added only when `cancel` is true, since it would be useless to a
// customer who can't.
test('who waits in vain for somebody to take a job reads so, and what to do', async () => {
  await customerApp();
  const textAt = (now: string, cancel = true) => {
    vi.useFakeTimers({ now: new Date(now), toFake: ['Date'] });
    const booking = { bookingStatus: 'pending', serviceSchedule: '2027-03-05 10:00:00' } as const;
    return whatNow(booking, { cancel }).text;
  };
  expect(textAt('2027-03-05 10:59')).not.toContain(t('nobody_took_it'));
  expect(textAt('2027-03-05 11:00')).toBe(`${t('nobody_took_it')} ${t('cancel_rather_than_wait')}`);
  expect(textAt('2027-03-05 11:00', false), 'where it cannot be cancelled').toBe(t('nobody_took_it'));
});

// Counterpart to work that begins at once: this booking was created a day before its date. It was
// accepted at 13:05 local time and the clock says 13:06, so counting from the acceptance would
// make it one minute old. It has to stay due at 15:00 the day before, whether accepted or still
// pending.
test('work that was planned stays due at its time, also where somebody takes it only later', async () => {
  await customerApp();
  const booking = BookingDetailsContent.fromJson({
    booking_status: 'accepted',
    created_at: '2027-03-03T07:05:00.000000Z',
    service_schedule: '2027-03-04 15:00:00',
    status_histories: [{ booking_status: 'accepted', created_at: '2027-03-05T07:05:00.000000Z' }],
  });
  vi.useFakeTimers({ now: new Date('2027-03-05 13:06'), toFake: ['Date'] });
  const titles = [booking, { ...booking, bookingStatus: 'pending' as const, statusHistories: [] }].map(
    (one) => asRead(workNow(one).title),
  );
  expect(titles).toEqual(Array(2).fill('গতকাল দুপুর ৩টায় শুরু হওয়ার কথা ছিল'));
});

// The series and its first date share the schedule of 4 March, 15:00. With that date pending, the
// request is overdue on 5 March. With it cancelled, 11 March counts instead, so nothing is late
// although the series itself still carries the old schedule.
test('a requested series is due on its first date that is not cancelled', async () => {
  await customerApp();
  const serviceSchedule = '2027-03-04 15:00:00';
  vi.useFakeTimers({ now: new Date('2027-03-05 13:06'), toFake: ['Date'] });
  const titleWith = (bookingStatus: 'pending' | 'canceled') => {
    const repeats = [
      { bookingStatus, serviceSchedule },
      { bookingStatus: 'pending' as const, serviceSchedule: '2027-03-11 15:00:00' },
    ];
    return asRead(workNow({ bookingStatus: 'pending', serviceSchedule, repeats }).title);
  };
  expect(titleWith('pending')).toBe('গতকাল দুপুর ৩টায় শুরু হওয়ার কথা ছিল');
  expect(titleWith('canceled')).toBe(t('request_for_you'));
});

const proof = [{ key: 'sender_number', value: '01711000001' }];
/**
 * Expected both when no proof of a transfer exists and when the proof was denied: a denied proof
 * counts as none.
 */
const notYet = 'ট্রান্সফারের টাকা এখনো আসেনি। গ্রাহক বুকিংয়ে নগদ বেছে নিলে তবেই নগদ নেবেন।';
// Of a total of 1280, proof of a transfer means that no cash is to be taken. An additional charge
// of 300 is still collected in cash, and only that amount, whether the rest is proven or already
// marked as paid. Fully paid work needs no hint.
test.each([
  [{}, notYet],
  [{ booking_offline_payment: proof, offline_payment_denied_note: 'Not found' }, notYet],
  [{ booking_offline_payment: proof }, 'নগদ নেবেন না, গ্রাহক ট্রান্সফারে টাকা দিচ্ছেন।'],
  [{ booking_offline_payment: proof, additional_charge: 300 }, 'কাজ শেষে নগদ ৳৩০০ নেবেন।'],
  [{ is_paid: 1 }, undefined],
  [{ is_paid: 1, additional_charge: 300 }, 'কাজ শেষে নগদ ৳৩০০ নেবেন।'],
])('who does a job that is paid by a transfer, with %j, reads "%s"', async (how, text) => {
  await customerApp();
  const booking = {
    booking_status: 'ongoing',
    payment_method: 'offline_payment',
    total_booking_amount: 1280,
  };
  expect(workNow(BookingDetailsContent.fromJson({ ...booking, ...how })).text).toBe(text);
});

// Nobody is logged in here. The paid 1280 is mentioned only if the booking is marked as a guest's;
// otherwise `refundText` counts 0 and returns no text.
test('a guest whose booking is cancelled reads how to get the money back', async () => {
  await customerApp();
  const canceled = {
    booking_status: 'canceled',
    payment_method: 'bkash',
    total_booking_amount: 1280,
    is_paid: 1,
  };
  const textOf = (is_guest: number) =>
    whatNow(BookingDetailsContent.fromJson({ ...canceled, is_guest }), { handOverCode: false, review: false })
      .text;
  expect([textOf(1), textOf(0)]).toEqual(['আপনার দেওয়া ৳১,২৮০ ফেরত পেতে আমাদের ফোন করুন।', undefined]);
});

// `fromJson` keeps the unknown status as it is, and both sides fall back to the neutral title. The
// label just turns the underscore into a space.
test('a status that only a newer server knows promises nothing, and shows in its words', async () => {
  await customerApp();
  const booking = BookingDetailsContent.fromJson({ booking_status: 'on_hold' });
  const { title } = whatNow(booking, { handOverCode: false, review: false });
  expect([title, workNow(booking).title]).toEqual(['বুকিংয়ের বিবরণ', 'বুকিংয়ের বিবরণ']);
  expect([booking.bookingStatus, crmStatusLabel('on_hold')]).toEqual(['on_hold', 'on hold']);
});

// The customer is logged in, so the wallet setting alone decides: with 1 the text for a wallet
// refund appears, with 0 the one that guests get too.
test.each([
  [1, 'now_refunded'],
  [0, 'guest_refund'],
] as const)(
  'with wallet_status %i a customer reads how the money for a cancelled booking comes back: %s',
  async (wallet_status, key) => {
    await customerApp({ as: 'customer', settings: { wallet_status } });
    const paid = {
      booking_status: 'canceled',
      is_paid: 1,
      payment_method: 'bkash',
      total_booking_amount: 500,
    };
    expect(whatNow(BookingDetailsContent.fromJson(paid), {}).text).toBe(t(key, { amount: '৳৫০০' }));
  },
);

// An extra without a status counts as waiting for an answer. It comes before the hint to write,
// and no longer matters once the work is completed.
test.each<[string, object, Parameters<typeof t>[0] | undefined]>([
  ['a confirmed booking', {}, 'now_write_to_change'],
  ['a date of a series', { is_repeated: 1 }, undefined],
  ['a confirmed booking with extra work to answer', { extras: [{ id: '1' }] }, 'now_answer_extra'],
  ['work under way', { booking_status: 'ongoing', extras: [{ id: '1' }] }, 'now_answer_extra'],
  ['work that is over', { booking_status: 'completed', extras: [{ id: '1' }] }, undefined],
])('%s says on top what the customer can do', async (_, how, key) => {
  await customerApp({ as: 'customer' });
  const booking = BookingDetailsContent.fromJson({ booking_status: 'accepted', ...how });
  // `whatNow` joins its hints, so having none gives an empty string. `|| undefined` makes that
  // equal to a text that is absent.
  expect(whatNow(booking, { chat: true }).text || undefined).toBe(key && t(key));
});

// The nested `booking`, the series that a date belongs to, is what tells a single date from a
// booking of its own.
test('a cancelled date of a series is not called a cancelled booking, on either side', async () => {
  await customerApp();
  const titles = (how: object) => {
    const booking = BookingDetailsContent.fromJson({ booking_status: 'canceled', ...how });
    return [whatNow(booking, {}).title, workNow(booking).title];
  };
  expect(titles({ booking: { id: '1' } })).toEqual(Array(2).fill(t('date_is_canceled')));
  expect(titles({})).toEqual(Array(2).fill(t('now_canceled')));
});
