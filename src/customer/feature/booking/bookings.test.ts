import { expect, test, vi } from 'vitest';

import { ShownBooking } from '#/shared/booking/shown-booking';
import { customerApp } from '#/test-app';

import { BookingDetailsController } from './booking-details-controller';
import { BookingDetailsRepo } from './booking-details-repo';
import { ServiceBookingController } from './service-booking-controller';

test('quick taps on several tabs ask once, for the last one', async () => {
  const { find, backend } = await customerApp({ as: 'customer' });
  const bookings = find(ServiceBookingController);
  await bookings.open('all');
  backend.requests.splice(0);
  bookings.updateBookingStatusTabs('accepted');
  bookings.updateBookingStatusTabs('ongoing');
  bookings.updateBookingStatusTabs('ongoing');
  expect(bookings.bookingList.items).toBeUndefined();
  await vi.waitFor(() => expect(bookings.bookingList.items).toBeDefined());
  expect(backend.requests.map(({ query }) => new URLSearchParams(query).get('booking_status'))).toEqual([
    'ongoing',
  ]);
  expect(new Set(bookings.bookingList.items?.map(({ bookingStatus }) => bookingStatus))).toEqual(
    new Set(['ongoing']),
  );
});

async function openBooking(status: string) {
  const app = await customerApp({ as: 'customer' });
  const list = app.find(ServiceBookingController);
  await list.open('all');
  const id = list.bookingList.items?.find(({ bookingStatus }) => bookingStatus === status)?.id ?? '';
  const shown = new ShownBooking('regular', () => app.find(BookingDetailsRepo).getBookingDetails(id));
  return { ...app, id, shown };
}

test('a page shows what becomes of its booking, and ends with it', async () => {
  const { find, shown, id } = await openBooking('pending');
  const stop = shown.follow();
  await vi.waitFor(() => expect(shown.booking?.bookingStatus).toBe('pending'));
  await find(BookingDetailsController).bookingCancel(id);
  await vi.waitFor(() => expect(shown.booking?.bookingStatus).toBe('canceled'));
  stop();
});

test('extra work that came with a booking stands while the newest can not be had', async () => {
  const { backend, shown, id } = await openBooking('ongoing');
  backend.refuseNext(`/api/v1/customer/booking/${id}/extras`);
  await shown.load();
  expect(shown.booking?.extras?.length).toBeGreaterThan(0);
  expect(shown.details.failed).toBe(false);
});
