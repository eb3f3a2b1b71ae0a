/*
 * Shows a booking's dates, payment status and current status as a list of facts, with the history
 * of its statuses below.
 */
import { observer } from 'mobx-react-lite';

import { showVisit } from '#/shared/booking/booking-card';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { BookingStatusButtonWidget } from '#/shared/booking/booking-status';
import { HistoryStatus } from '#/shared/booking/history-status';
import { PaidChip } from '#/shared/booking/payment-facts';
import { readInstant } from '#/shared/time/read';
import { showDayAndTime } from '#/shared/time/show';
import { Fact } from '#/ui/lists/fact';
import { t } from '#/ui/texts';

export const WorkHistory = observer(function WorkHistory({ booking }: { booking: BookingDetailsContent }) {
  // The two dates take different paths: `createdAt` is read as an instant before it is formatted,
  // while `serviceSchedule` goes to `showVisit` as it is. Both are marked as English,
  // left-to-right text, so a right-to-left page doesn't reorder their parts. A cancelled booking
  // has no payment row, even if it was paid.
  const { createdAt, serviceSchedule, bookingStatus } = booking;
  return (
    <section className="card tablet:p-6 p-4">
      <dl className="border-line mb-5 flex flex-col gap-2 border-b pb-5">
        <Fact name={t('booking_date')}>
          <span lang="en" dir="ltr">
            {showDayAndTime(readInstant(createdAt))}
          </span>
        </Fact>
        <Fact name={t('service_schedule')}>
          <span lang="en" dir="ltr">
            {showVisit(serviceSchedule)}
          </span>
        </Fact>
        {bookingStatus !== 'canceled' && (
          <Fact name={t('payment_status')}>
            <PaidChip booking={booking} />
          </Fact>
        )}
        <Fact name={t('booking_status')}>
          <BookingStatusButtonWidget status={bookingStatus} />
        </Fact>
      </dl>
      <HistoryStatus booking={booking} />
    </section>
  );
});
