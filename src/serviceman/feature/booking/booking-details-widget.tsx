/*
 * Lays out a job as cards, in two columns on a desktop and one below the other elsewhere, where
 * the whole first column comes before the second. Evidence photos and extras get the work object
 * itself, while the other cards get just the booking or a part of it.
 */
import { observer } from 'mobx-react-lite';

import { BookingInfo } from '#/shared/booking/booking-head';
import { BookingSummeryWidget } from '#/shared/booking/booking-summary';
import { PaymentCard } from '#/shared/booking/payment-card';
import { CustomerInfo, ProviderInfo } from '#/shared/booking/person-card';
import { BookingPhotoEvidence } from '#/shared/booking/photo-evidence';
import { BookingServiceLocation } from '#/shared/booking/service-location';
import { EvidencePhotos } from '#/shared/work/evidence-photos';
import { ExtrasSection } from '#/shared/work/extras-section';
import type { WorkBooking } from '#/shared/work/work-booking';
import { workNow } from '#/shared/work/work-now';

/** All that a serviceman needs to know of a job, the most important first. */
export const BookingDetailsWidget = observer(function BookingDetailsWidget({ work }: { work: WorkBooking }) {
  const { booking } = work;
  // Without a booking nothing is drawn, so the cards below can count on having one.
  if (!booking) return null;
  // The provider may be on the booking itself or on the booking nested in it. If neither has one,
  // the card is left out.
  const provider = booking.provider ?? booking.booking?.provider;
  return (
    <div className="desktop:grid-cols-2 grid grid-cols-1 items-start gap-3">
      <div className="flex flex-col gap-3">
        <BookingInfo booking={booking} now={workNow(booking)} />
        <EvidencePhotos work={work} />
        <CustomerInfo booking={booking} />
        <BookingServiceLocation booking={booking} />
      </div>
      <div className="flex flex-col gap-3">
        <BookingSummeryWidget booking={booking} />
        <ExtrasSection work={work} />
        <PaymentCard booking={booking} />
        {provider && <ProviderInfo provider={provider} />}
        <BookingPhotoEvidence photos={booking.evidencePhotosFullPath} />
      </div>
    </div>
  );
});
