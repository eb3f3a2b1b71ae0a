/*
 * Lays out one loaded booking for the customer. The head, the people and the report button are
 * built once and then placed in one of two layouts: two columns on desktop, a single column
 * otherwise. What `mayDo` allows decides whether the code for the serviceman appears and also
 * feeds the advice from `whatNow`. `booking` carries the content, while `shown` supplies the kind
 * and goes to the card for pending extras. As an observer, the component renders again when MobX
 * state that it has read changes.
 */
import { Headset } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { BookingInfo } from '#/shared/booking/booking-head';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { BookingSummeryWidget } from '#/shared/booking/booking-summary';
import { currentServiceman } from '#/shared/booking/current-serviceman';
import { CustomerInfo, ProviderInfo, ServiceManInfo } from '#/shared/booking/person-card';
import { BookingPhotoEvidence } from '#/shared/booking/photo-evidence';
import { BookingServiceLocation } from '#/shared/booking/service-location';
import type { ShownBooking } from '#/shared/booking/shown-booking';
import { morvaneSession } from '#/shared/session/session';
import { Button } from '#/ui/button';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { BookingOtpWidget } from './booking-otp-widget';
import { CuExtrasPendingCard } from './cu-extras-pending-card';
import { mayDo } from './may-do';
import { PaymentView } from './payment-view';
import { reportProblem } from './report-problem';
import { whatNow } from './what-now';
import { WhoComes } from './who-comes';

interface SectionProps {
  /**
   * The kind is read from here, and the card for pending extras takes the whole object instead of
   * the plain booking.
   */
  shown: ShownBooking;
  /**
   * Must be loaded already: the section has no placeholder and reads its fields at once.
   */
  booking: BookingDetailsContent;
}

export const BookingDetailsSection = observer(function BookingDetailsSection({
  shown,
  booking,
}: SectionProps) {
  const { kind } = shown;
  const { provider, evidencePhotosFullPath } = booking;
  // May be undefined, for example for an accepted booking whose serviceman is no longer active, so
  // the card below is left out then.
  const serviceman = currentServiceman(booking);
  // Worked out once, so that the advice in the head and the code below it rest on the same
  // permissions.
  const may = mayDo(booking, kind);
  const head = (
    <>
      <BookingInfo booking={booking} now={whatNow(booking, may)}>
        <WhoComes booking={booking} />
      </BookingInfo>
      {may.handOverCode && <BookingOtpWidget code={booking.bookingOtp} />}
    </>
  );
  const people = (
    <>
      {provider && <ProviderInfo provider={provider} />}
      {serviceman?.user && <ServiceManInfo user={serviceman.user} />}
    </>
  );
  // Becomes `false` for a guest, which React renders as nothing, so both layouts can place it
  // without a check of their own.
  const report = morvaneSession.isLoggedIn && (
    <Button
      look="plain"
      className="!text-danger self-start print:hidden"
      icon={<Headset size={20} aria-hidden />}
      onClick={() => reportProblem(booking)}
    >
      {t('mv_report_problem')}
    </Button>
  );
  if (layout.isDesktop) {
    return (
      <div className="flex flex-col gap-4">
        {head}
        <div className="grid grid-cols-2 items-start gap-4">
          <div className="flex flex-col gap-4">
            <BookingSummeryWidget booking={booking} />
            <BookingServiceLocation booking={booking} />
          </div>
          <div className="flex flex-col gap-4">
            <CuExtrasPendingCard shown={shown} />
            <PaymentView booking={booking} kind={kind} />
            <CustomerInfo booking={booking} />
            <div className="grid grid-cols-2 gap-4 print:grid-cols-1">{people}</div>
            {report}
          </div>
        </div>
      </div>
    );
  }
  // In a single column, extras and payment come straight after the head, ahead of the address and
  // the summary, so that they are reached without scrolling past the details.
  return (
    <div className="flex flex-col gap-3">
      {head}
      <CuExtrasPendingCard shown={shown} />
      <PaymentView booking={booking} kind={kind} />
      <BookingServiceLocation booking={booking} />
      <BookingSummeryWidget booking={booking} />
      {people}
      {report}
      <BookingPhotoEvidence photos={evidencePhotosFullPath} />
    </div>
  );
});
