import { expect, test } from 'vitest';

import { BookingDetailsContent } from '#/shared/booking/booking-model';
import { getBooking } from '#/shared/booking/get-booking';
import { customerApp } from '#/test-app';

import { isStillToPay } from './still-to-pay';

test('a booking that was paid in another tab is not paid again', async () => {
  const { backend } = await customerApp({ as: 'customer' });
  const owner = backend.state.accountBy('01711000001')?.id;
  const booking = backend.state.bookings.first(
    (one) => one.customer_id === owner && !one.is_paid && !one.repeat && !one.series_id,
  );
  const answer = await getBooking('regular', booking?.id ?? '');
  const shown = BookingDetailsContent.fromJson(answer.content);
  expect(await isStillToPay(shown)).toBe(true);

  Object.assign(booking ?? {}, { is_paid: 1 });
  expect(await isStillToPay(shown)).toBe(false);

  backend.failNext(`/api/v1/customer/booking/${booking?.id}`);
  expect(await isStillToPay(shown)).toBeUndefined();
});
