import type { BookingDetailsContent, RepeatBooking } from '#/shared/booking/booking-model';
import { awaitsTransfer, cashDueOf, transferOf } from '#/shared/booking/money';
import { BookingHelper } from '#/shared/booking/repeat-figures';
import { startTimeOf, isLate } from '#/shared/booking/start-time';
import { PriceConverter } from '#/shared/money/price-converter';
import { dayAndTime } from '#/shared/time/name-of-day';
import { readWallClock } from '#/shared/time/read';
import { t } from '#/ui/texts';

/** Returns a headline and a hint about the current state of a booking. */
export function workNow(whole: BookingDetailsContent) {
  // For a repeated booking, describe its next visit.
  const booking = BookingHelper.getNextUpcomingRepeatBooking(whole) ?? whole;
  switch (booking.bookingStatus) {
    case 'accepted':
      return { title: startOf(booking), text: cashToTake(booking) };
    case 'ongoing':
      return { title: t('now_working'), text: cashToTake(booking) };
    case 'completed':
      return { title: t('now_completed') };
    case 'canceled':
      return { title: t(whole.booking ? 'date_is_canceled' : 'now_canceled') };
    case 'pending': {
      const visit = startTimeOf(booking, BookingHelper.getRepeatBookingCurrentSchedule(booking));
      // If the booked time has passed, the headline says so, because the provider has to agree on another
      // time with the customer.
      return { title: visit && isLate(visit) ? startInWords(visit) : t('request_for_you') };
    }
    case undefined:
    default:
      return { title: t('booking_details') };
  }
}

function startOf(booking: RepeatBooking) {
  const due = startTimeOf(booking);
  // Only ASAP bookings are due later than the booked time.
  const isAtOnce = due && !isLate(due) && due > (readWallClock(booking.serviceSchedule) ?? due);
  return isAtOnce ? t('asap') : startInWords(due);
}

/** Returns a text such as "Starts tomorrow, 10:00 AM". */
export function startInWords(due: Date | undefined) {
  if (!due) return t('now_accepted');
  return t(isLate(due) ? 'work_was_to_start' : 'work_starts', dayAndTime(due));
}

function cashToTake(booking: RepeatBooking) {
  const amount = cashDueOf(booking);
  if (amount > 0) return t('take_cash', { amount: PriceConverter.exactly(amount) });
  if (transferOf(booking) > 0) return t('no_cash_for_transfer');
  return awaitsTransfer(booking) ? t('no_transfer_yet') : undefined;
}
