/*
 * Puts the payment chip, the method's name and the payment facts of one booking into a card. It
 * has no empty state of its own, so the caller has to hold a booking before rendering it.
 */
import { observer } from 'mobx-react-lite';

import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { PaidChip, PaymentFacts } from '#/shared/booking/payment-facts';
import { methodName } from '#/shared/booking/payment-method';
import { t } from '#/ui/texts';

/** How the customer pays, and whether the money is there. */
export const PaymentInfoView = observer(function PaymentInfoView({
  booking,
}: {
  booking: BookingDetailsContent;
}) {
  return (
    <section className="card p-4">
      <div className="mb-3 flex items-center justify-between gap-3">
        <h2 className="text-large font-bold">{t('payment')}</h2>
        <PaidChip booking={booking} />
      </div>
      <p className="font-medium">{methodName(booking.paymentMethod)}</p>
      <PaymentFacts booking={booking} />
    </section>
  );
});
