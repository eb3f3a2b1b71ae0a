import { observer } from 'mobx-react-lite';

import { configuration } from '#/customer/api/configuration';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { dueOf, ownPartOf } from '#/shared/booking/money';
import { PaidChip, PaymentFacts } from '#/shared/booking/payment-facts';
import { methodName } from '#/shared/booking/payment-method';
import type { BookingKind } from '#/shared/booking/shown-booking';
import { PriceConverter } from '#/shared/money/price-converter';
import { Button } from '#/ui/button';
import { t } from '#/ui/texts';

import { openGateways } from './pay-by-gateway';

interface PaymentProps {
  booking: BookingDetailsContent;
  kind: BookingKind;
}

/** How a booking is paid, whether it is, and what the customer can do about that. */
export const PaymentView = observer(function PaymentView({ booking, kind }: PaymentProps) {
  const { paymentMethod, isPaid, bookingStatus, offlinePaymentDeniedNote } = booking;
  const isOpen = !isPaid && bookingStatus !== 'canceled';
  const isOffline = paymentMethod === 'offline_payment';
  return (
    <section className="card p-4">
      <div className="mb-3 flex items-center justify-between gap-3">
        <h2 className="text-large font-bold">{t('payment')}</h2>
        <PaidChip booking={booking} />
      </div>
      <div className="flex items-baseline justify-between gap-4">
        <span>{methodName(paymentMethod)}</span>
        <b dir="ltr" className="text-large text-brand">
          {PriceConverter.inFull(isPaid ? ownPartOf(booking) : dueOf(booking))}
        </b>
      </div>
      <PaymentFacts booking={booking} />
      {isOffline && offlinePaymentDeniedNote && !isPaid && (
        <p className="tinted mt-3 rounded-lg p-3 [--tint:var(--danger)]">
          <b>{t('denied_note')}</b> {offlinePaymentDeniedNote}
        </p>
      )}
      {isOpen && mayPayOnline(booking, kind) && (
        <Button wide look="outlined" className="mt-4" onClick={() => openGateways({ booking, kind })}>
          {t('pay_online_now')}
        </Button>
      )}
    </section>
  );
});

/** A date of a series is always to be paid in cash, and always may be paid online once somebody takes it. */
function mayPayOnline({ paymentMethod, bookingStatus }: BookingDetailsContent, kind: BookingKind) {
  if (kind === 'occurrence') return bookingStatus === 'accepted' || bookingStatus === 'ongoing';
  return paymentMethod === 'cash_after_service' && configuration().isCodToDigitalPaymentEnabled === true;
}
