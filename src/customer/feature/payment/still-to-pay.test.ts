/*
 * Checks the three answers of `isStillToPay` against a simulated server: true for an unchanged
 * booking, false after a change elsewhere, and undefined when the request fails.
 */
import { expect, test } from 'vitest';

import { BookingDetailsContent } from '#/shared/booking/booking-model';
import { getBooking } from '#/shared/booking/get-booking';
import { customerApp } from '#/test-app';

import { isStillToPay } from './still-to-pay';

test('a booking that was paid on another phone, or canceled there, is not paid again', async () => {
  const { backend } = await customerApp({ as: 'customer' });
  const owner = backend.state.accountBy('01711000001')?.id;
  const booking = backend.state.bookings.first(
    (one) => one.customer_id === owner && one.booking_status === 'accepted' && !one.is_paid && !one.series_id,
  );
  if (!booking) throw new Error('Nothing is to be paid');
  // Starts as a transfer that hasn't been sent, so that the last case below differs only by the
  // transfer.
  Object.assign(booking, { payment_method: 'offline_payment', offline_payment: null });
  const answer = await getBooking('regular', booking.id);
  const shown = BookingDetailsContent.fromJson(answer.content);
  expect(await isStillToPay(shown)).toBe(true);

  // Each case starts again from this copy, so that the changes don't add up.
  const before = { ...booking };
  const transfer = [{ key: 'sender_number', value: '01711000001' }];
  for (const since of [{ is_paid: 1 }, { booking_status: 'canceled' }, { offline_payment: transfer }]) {
    Object.assign(booking, before, since);
    expect(await isStillToPay(shown)).toBe(false);
  }

  backend.failNext(`/api/v1/customer/booking/${booking.id}`);
  expect(await isStillToPay(shown)).toBeUndefined();
});
