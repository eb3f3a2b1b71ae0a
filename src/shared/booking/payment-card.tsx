import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { PriceConverter } from '#/shared/money/price-converter';
import { t } from '#/ui/texts';

import type { BookingDetailsContent } from './booking-model';
import { leftOf, ownPartOf, transferOf } from './money';
import { PaidChip, PaymentFacts } from './payment-facts';
import { methodName } from './payment-method';

interface PaymentCardProps {
  booking: BookingDetailsContent;
  /** Notes and buttons about the payment. */
  children?: ReactNode;
}

/** Card with the payment method and the amount of a booking, and whether it is paid. */
export const PaymentCard = observer(function PaymentCard({ booking, children }: PaymentCardProps) {
  const { paymentMethod, isPaid, totalBookingAmount, bookingPartialPayments = [] } = booking;
  // If Morvane's staff couldn't find the money transfer, `sent` is 0, and the card shows what is left to pay.
  const sent = transferOf(booking);
  const amount = isPaid ? ownPartOf(booking) : sent || leftOf(booking);
  // True if the wallet has paid the whole price.
  const isFromWallet = isPaid && amount === 0 && bookingPartialPayments.length > 0;
  const isPaidInCash = isPaid && paymentMethod === 'cash_after_service';
  return (
    <section className="card p-4">
      <div className="mb-3 flex items-center justify-between gap-3">
        <h2 className="text-large font-bold">{t('payment')}</h2>
        <PaidChip booking={booking} />
      </div>
      <div className="flex items-baseline justify-between gap-4">
        <span className="min-w-0 wrap-anywhere">
          {methodName(isFromWallet ? 'wallet_payment' : isPaidInCash ? 'paid_in_cash' : paymentMethod)}
        </span>
        <b dir="ltr" className={`text-large ${isPaid ? '' : 'text-brand'}`}>
          {PriceConverter.exactly(isFromWallet ? totalBookingAmount : amount)}
        </b>
      </div>
      {sent > 0 && <p className="text-hint mt-1">{t('transfer_being_checked')}</p>}
      <PaymentFacts booking={booking} />
      {children}
    </section>
  );
});
