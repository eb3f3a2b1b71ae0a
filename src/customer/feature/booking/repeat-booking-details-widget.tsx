/*
 * Lays out the details of a whole series in two columns on desktop and one below the other
 * elsewhere. The booking and `pageOf` come in from outside and the widget keeps no state of its
 * own. What may be done with the series goes from `mayDo` into `whatNow`, whose title and text
 * head the first card. Parts that depend on optional data, such as the next date, the provider and
 * the serviceman, are left out when that data is absent.
 */
import { observer } from 'mobx-react-lite';

import { BookingInfo } from '#/shared/booking/booking-head';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { BookingSummeryWidget } from '#/shared/booking/booking-summary';
import { OccurrenceRow } from '#/shared/booking/occurrence-row';
import { ProviderInfo, ServiceManInfo } from '#/shared/booking/person-card';
import { BookingPhotoEvidence } from '#/shared/booking/photo-evidence';
import { BookingHelper } from '#/shared/booking/repeat-figures';
import { SeriesFacts } from '#/shared/booking/series-facts';
import { BookingServiceLocation } from '#/shared/booking/service-location';
import { t } from '#/ui/texts';

import { mayDo } from './may-do';
import type { PageOf } from './series-tabs';
import { whatNow } from './what-now';
import { WhoComes } from './who-comes';

/** A series as a whole, and first its next date. */
export const RepeatBookingDetailsWidget = observer(function RepeatBookingDetailsWidget({
  booking,
  pageOf,
}: {
  booking: BookingDetailsContent;
  pageOf: PageOf;
}) {
  const { provider, serviceman, evidencePhotosFullPath } = booking;
  // The result can be a visit already under way as well as a future one, so the heading below
  // depends on its status. Without a result, the whole section disappears.
  const next = BookingHelper.getNextUpcomingRepeatBooking(booking);
  // In `now`, `handOverCode: false` has to stand after the spread, or the value from `mayDo` would
  // win. With it, `whatNow` can't tell the customer to keep or hand over a code for the series as
  // a whole.
  return (
    <div className="desktop:grid-cols-2 grid grid-cols-1 items-start gap-3">
      <div className="flex flex-col gap-3">
        <BookingInfo
          booking={booking}
          now={whatNow(booking, { ...mayDo(booking, 'series'), handOverCode: false })}
        >
          <WhoComes booking={booking} />
        </BookingInfo>
        {next && (
          <section className="card px-4 pt-4 pb-1">
            <h2 className="text-large font-bold">
              {t(next.bookingStatus === 'ongoing' ? 'currently_ongoing' : 'next_upcoming')}
            </h2>
            <ul>
              <OccurrenceRow occurrence={next} to={pageOf(next)} />
            </ul>
          </section>
        )}
        <SeriesFacts booking={booking} />
        <BookingServiceLocation booking={booking} />
      </div>
      <div className="flex flex-col gap-3">
        <BookingSummeryWidget booking={booking} />
        {provider && <ProviderInfo provider={provider} />}
        {serviceman?.user && <ServiceManInfo user={serviceman.user} />}
        <BookingPhotoEvidence photos={evidencePhotosFullPath} />
      </div>
    </div>
  );
});
