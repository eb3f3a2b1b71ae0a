/*
 * Checks how a series is narrowed down to one serviceman's visits: first the money, with a series
 * from the test backend, then the status, with visits written by hand. The first test has to
 * change the backend's state before it loads the work, because ofOwnDates works on the booking
 * that was loaded.
 */
import { expect, test } from 'vitest';

import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { seriesPaymentsOf, servicesAloneOf } from '#/shared/booking/money';
import { BookingHelper } from '#/shared/booking/repeat-figures';
import { WorkBooking } from '#/shared/job/work-booking';
import { workNow } from '#/shared/job/work-now';
import { servicemanApp } from '#/test-app';
import { t } from '#/ui/texts';

import { ofOwnDates } from './own-dates';

test.each([null, 'discount'] as const)(
  'a series costs what the own dates cost, with the benefit %s of a plan',
  async (benefit) => {
    const { backend } = await servicemanApp();
    const { bookings } = backend.state;
    const [mine] = bookings.all((one) => one.series_id !== null && one.booking_status === 'accepted');
    const dates = bookings.all((one) => one.series_id === mine?.series_id);
    const series = bookings.get(mine?.series_id ?? '');
    if (!mine || !series) throw new Error('No series');
    series.pro_benefit_type = benefit;
    for (const date of dates) {
      // Leaves him one visit or two, depending on whether the accepted one is also the first, and
      // takes the others away.
      date.serviceman_id = date === mine || date === dates[0] ? mine.serviceman_id : null;
      date.pro_benefit_type = benefit;
      // With the discount each visit gets 10 off, so two own visits must add up to 20. Without it
      // the sum must be 0.
      date.pro_discount = benefit ? 10 : 0;
    }
    const work = new WorkBooking('series', series.id);
    const booking = await work.load();
    if (!booking) throw new Error('Not his');
    const own = ofOwnDates(booking);
    const { repeats = [], totalCount = 0 } = own;
    expect(totalCount).toBeLessThan(dates.length);
    expect(own.totalBookingAmount).toBe(
      repeats.reduce((sum, { totalBookingAmount = 0 }) => sum + totalBookingAmount, 0),
    );
    // The subtotal of a series is that of one visit, hence the multiplication by the number of his
    // visits.
    expect(servicesAloneOf(own)).toBe(BookingHelper.getSubTotalCost(own) * totalCount);
    expect(own.proDiscountAmount).toBe(benefit ? 10 * totalCount : 0);
    expect(seriesPaymentsOf(own).due).toBeLessThan(seriesPaymentsOf(booking).due);
  },
);

test('whose dates are done has nothing more to do or to collect, whatever else is to come', async () => {
  await servicemanApp();
  const done = { bookingStatus: 'completed', isPaid: true } as const;
  const series = {
    bookingStatus: 'ongoing',
    paymentMethod: 'cash_after_service',
    totalBookingAmount: 7220,
  } as const;
  const nowOf = (...repeats: BookingDetailsContent['repeats'] & {}) =>
    workNow(ofOwnDates({ ...series, repeats }));
  // Both visits are over, and "completed" wins over "canceled", although the series itself is
  // still "ongoing" with 7220 to pay. The result must have a title and nothing else.
  expect(nowOf(done, { bookingStatus: 'canceled' })).toEqual({ title: t('now_completed') });
  // One visit isn't over yet, so the status of the series stands.
  expect(nowOf(done, { bookingStatus: 'ongoing' }).title).toBe(t('now_working'));
});
