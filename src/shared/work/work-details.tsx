import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { BookingInfo } from '#/shared/booking/booking-head';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { BookingSummeryWidget } from '#/shared/booking/booking-summary';
import { CustomerInfo } from '#/shared/booking/person-card';
import { BookingPhotoEvidence } from '#/shared/booking/photo-evidence';
import { BookingServiceLocation } from '#/shared/booking/service-location';
import { WriteButton } from '#/shared/chat/write-button';

import { PaymentInfoView } from './payment-info';
import type { WorkBooking } from './work-booking';
import { workNow } from './work-now';

interface WorkDetailsProps {
  work: WorkBooking;
  booking: BookingDetailsContent;
  /** Who else has to do with it, to those on one side. */
  people?: ReactNode;
}

/** All that those who do the job need to know of a booking, or of one date of a series. */
export const WorkDetails = observer(function WorkDetails({ booking, people }: WorkDetailsProps) {
  return (
    <div className="desktop:grid-cols-2 grid grid-cols-1 items-start gap-3">
      <div className="flex flex-col gap-3">
        <BookingInfo booking={booking} now={workNow(booking)} />
        <CustomerInfo booking={booking} beside={<WriteButton booking={booking} to="customer" />} />
        <BookingServiceLocation booking={booking} />
        {people}
      </div>
      <div className="flex flex-col gap-3">
        <BookingSummeryWidget booking={booking} />
        <PaymentInfoView booking={booking} />
        <BookingPhotoEvidence photos={booking.evidencePhotosFullPath} />
      </div>
    </div>
  );
});
