import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { BookingInfo } from '#/shared/booking/booking-head';
import { BookingSummeryWidget } from '#/shared/booking/booking-summary';
import { PaymentCard } from '#/shared/booking/payment-card';
import { CustomerInfo } from '#/shared/booking/person-card';
import { BookingPhotoEvidence } from '#/shared/booking/photo-evidence';
import { BookingServiceLocation } from '#/shared/booking/service-location';

import { EvidencePhotos } from './evidence-photos';
import { ExtrasSection } from './extras-section';
import type { WorkBooking } from './work-booking';
import { workNow } from './work-now';

export interface SideCards {
  /** Card above the others. In the provider's app, it shows who does the job. */
  first?: ReactNode;
  /** Card below the others. In the serviceman's app, it shows the provider. */
  last?: ReactNode;
  /** Button that changes where the job is done. */
  placeButton?: ReactNode;
}

/** Everything that a provider or serviceman needs to know about a booking, the most important first. */
export const WorkDetails = observer(function WorkDetails({
  work,
  first,
  last,
  placeButton,
}: SideCards & { work: WorkBooking }) {
  const { booking } = work;
  if (!booking) return null;
  return (
    <div className="desktop:grid-cols-2 grid grid-cols-1 items-start gap-3">
      <div className="col-span-full">
        <BookingInfo booking={booking} now={workNow(booking)} />
      </div>
      <div className="flex flex-col gap-3">
        {first}
        <EvidencePhotos work={work} />
        <CustomerInfo booking={booking} />
        <BookingServiceLocation booking={booking} change={placeButton} />
      </div>
      <div className="flex flex-col gap-3">
        <BookingSummeryWidget booking={booking} />
        <ExtrasSection work={work} />
        {(booking.bookingStatus !== 'canceled' || booking.isPaid) && <PaymentCard booking={booking} />}
        {last}
        <BookingPhotoEvidence photos={booking.evidencePhotosFullPath} />
      </div>
    </div>
  );
});
