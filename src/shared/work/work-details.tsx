/*
 * Lays out a loaded booking as two stacks of cards. Some cards take only the booking, while others
 * take the whole `work`, because they also depend on things such as its kind. The caller supplies
 * the colleague's card and the button for the place, so this layout needs no knowledge of which
 * side it is shown on.
 */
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

interface WorkDetailsProps {
  work: WorkBooking;
  /** The other one of provider and serviceman. */
  colleague: ReactNode;
  /** A button that changes where the job is done. */
  placeButton?: ReactNode;
}

/** All that those who do a job need to know of it, the most important first. */
export const WorkDetails = observer(function WorkDetails({ work, colleague, placeButton }: WorkDetailsProps) {
  const { booking } = work;
  // The cards below need a booking, so nothing is drawn until there is one.
  if (!booking) return null;
  // On narrow screens the grid has one column, and the whole first stack comes before the second.
  // Moving a card between stacks therefore changes its place in the reading order too.
  return (
    <div className="desktop:grid-cols-2 grid grid-cols-1 items-start gap-3">
      <div className="flex flex-col gap-3">
        <BookingInfo booking={booking} now={workNow(booking)} />
        <EvidencePhotos work={work} />
        <CustomerInfo booking={booking} />
        <BookingServiceLocation booking={booking} change={placeButton} />
      </div>
      <div className="flex flex-col gap-3">
        <BookingSummeryWidget booking={booking} />
        <ExtrasSection work={work} />
        <PaymentCard booking={booking} />
        {colleague}
        <BookingPhotoEvidence photos={booking.evidencePhotosFullPath} />
      </div>
    </div>
  );
});
