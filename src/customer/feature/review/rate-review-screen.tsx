/*
 * Lets a customer rate the services of one booking. The booking and its reviews are loaded
 * together and shown only if both arrive; a missing booking leads to a message instead. Each
 * service gets its own review form along with the `reload` function of the page, so that a form
 * can have the whole page's data read again.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { Images } from '#/customer/images';
import { askForOne, ReadFailure } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { Loaded } from '#/shared/api/loaded';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { BookingStatusButtonWidget } from '#/shared/booking/booking-status';
import { getBooking } from '#/shared/booking/get-booking';
import { costOf } from '#/shared/booking/money';
import { readBooking } from '#/shared/booking/shown-booking';
import { variantOf } from '#/shared/booking/variant';
import { NoDataScreen } from '#/shared/images/no-data';
import { PriceConverter } from '#/shared/money/price-converter';
import { useFresh } from '#/shared/news/use-fresh';
import type { Service } from '#/shared/service/service-model';
import { readInstant } from '#/shared/time/read';
import { showDayAndTime } from '#/shared/time/show';
import { Screen } from '#/ui/screen';
import { digits, t } from '#/ui/texts';

import { ServiceReview } from './service-review';
import { askForReviews } from './submit-review-repo';

interface Reviewed {
  booking: BookingDetailsContent;
  services: readonly Service[];
}

/** Loads a booking and the reviews of its services. Returns null if the booking doesn't exist. */
async function load(id: string) {
  // Neither request needs the other's result, so they run at the same time. A failed read arrives
  // as a `ReadFailure` value, which the lines below have to tell apart from data.
  const [booking, services] = await Promise.all([
    askForOne(getBooking('regular', id), readBooking),
    askForReviews(id),
  ]);
  // The booking is judged first: if it doesn't exist, the result is null even when reading the
  // reviews failed, and the page says "not found" rather than showing an error.
  if (!booking || booking instanceof ReadFailure) return booking;
  return services instanceof ReadFailure ? services : { booking, services };
}

/** Page to rate each service of a completed booking. */
export default observer(function RateReviewScreen({ id }: { id?: string }) {
  // Null is a loaded value here, meaning that there is no such booking. It is distinct from a
  // failure.
  const [reviewed] = useState(() => new Load<Reviewed | null>());
  // Without an id no request is sent, and the result is null as for an unknown booking.
  const reload = () => reviewed.from(async () => (id ? load(id) : null));
  useFresh(reload, ['review']);
  return (
    <Screen cards title={t('review')} width={720}>
      <Loaded load={reviewed}>
        {(value) =>
          value ? (
            <Reviews {...value} reload={reload} />
          ) : (
            <NoDataScreen type="bookings" text="booking_not_found" />
          )
        }
      </Loaded>
    </Screen>
  );
});

const Reviews = observer(function Reviews({
  booking,
  services,
  reload,
}: Reviewed & { reload: () => Promise<unknown> }) {
  // A service booked as Small and as Large has two entries in `detail` and gets the variants
  // "Small, Large". Entries without a variation add nothing, so the text can be empty.
  return (
    <div className="flex flex-col gap-3">
      <img src={Images.reviewTopBanner} alt="" className="desktop:h-50 h-30 w-full rounded-xl object-cover" />
      <ReviewBookingDetailsCard booking={booking} />
      {services.map((service) => (
        <ServiceReview
          key={service.id}
          service={service}
          bookingId={booking.id ?? ''}
          variants={variantsOf(booking, service)}
          reload={reload}
        />
      ))}
    </div>
  );
});

/** Returns the names of the variations in which a service was booked. */
const variantsOf = ({ detail = [] }: BookingDetailsContent, { id }: Service) =>
  detail
    .filter(({ serviceId }) => serviceId === id)
    .map(variantOf)
    .filter(Boolean)
    .join(', ');

/**
 * The date and the price are marked as left-to-right, which keeps their parts in order when the
 * page runs from right to left.
 */
const ReviewBookingDetailsCard = observer(function ReviewBookingDetailsCard({
  booking,
}: {
  booking: BookingDetailsContent;
}) {
  const { readableId = '', createdAt, bookingStatus } = booking;
  return (
    <section className="card flex items-center justify-between gap-4 p-4">
      <div className="min-w-0">
        <p className="font-medium">
          {t('booking')} #{digits(readableId)}
        </p>
        <p lang="en" dir="ltr" className="text-small text-hint text-start">
          {showDayAndTime(readInstant(createdAt))}
        </p>
      </div>
      <div className="flex flex-col items-end gap-1">
        <b dir="ltr">{PriceConverter.exactly(costOf(booking))}</b>
        <BookingStatusButtonWidget status={bookingStatus} />
      </div>
    </section>
  );
});
