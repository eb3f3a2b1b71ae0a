/*
 * Shows how far a booking is paid and which details identify its payment. The chip takes its
 * verdict from the functions in `money`, which handle both single bookings and series, so no sums
 * are done here. The facts depend on the payment method: a transfer shows the customer's proof in
 * an expandable list, other online methods show a transaction id, and the rest show nothing.
 */
import { observer } from 'mobx-react-lite';

import { plainName } from '#/shared/form/string-parser';
import { Chip } from '#/ui/chip';
import { Expandable } from '#/ui/lists/expandable';
import { t } from '#/ui/texts';

import type { BookingDetailsContent } from './booking-model';
import { isAllPaid, isPartlyPaid } from './money';

/** Chip with the payment status: paid, partially paid or unpaid. */
export const PaidChip = observer(function PaidChip({ booking }: { booking: BookingDetailsContent }) {
  const { bookingStatus } = booking;
  if (bookingStatus === 'canceled') return null;
  // A booking can be paid and partly paid at once: if 30 is added to a prepaid price of 70,
  // `isPaid` stays true while 30 is still due. The warning then shows until the job is completed,
  // when the rest counts as paid too.
  const isPaid = isAllPaid(booking);
  // Customers pay the rest of the price in cash at the end of the job.
  if (isPartlyPaid(booking) && !(isPaid && bookingStatus === 'completed'))
    return <Chip tone="warning">{t('partially_paid')}</Chip>;
  return <Chip tone={isPaid ? 'success' : 'danger'}>{t(isPaid ? 'paid' : 'unpaid')}</Chip>;
});

/** Details that identify a payment: the customer's proof of a transfer, or the transaction id. */
export const PaymentFacts = observer(function PaymentFacts({ booking }: { booking: BookingDetailsContent }) {
  const { paymentMethod, transactionId, bookingOfflinePayment = [], bookingOfflinePaymentMethod } = booking;
  // A transfer without proof entries falls through to the check below, which returns null for it
  // even if a transaction id exists.
  if (paymentMethod === 'offline_payment' && bookingOfflinePayment.length > 0) {
    return (
      <Expandable
        className="border-line mt-2 border-t"
        title={
          <span className="flex justify-between gap-3">
            <span className="text-hint">{t('payment_proof')}</span>
            <span className="text-brand min-w-0 truncate font-medium">{bookingOfflinePaymentMethod}</span>
          </span>
        }
      >
        <dl className="flex flex-col gap-1.5">
          {bookingOfflinePayment.map(({ key, value }) => (
            <div key={key} className="flex justify-between gap-4">
              <dt className="text-hint">{plainName(key?.toLowerCase())}</dt>
              <dd className="min-w-0 text-end wrap-anywhere">{value}</dd>
            </div>
          ))}
        </dl>
      </Expandable>
    );
  }
  if (!transactionId || paymentMethod === 'offline_payment' || paymentMethod === 'cash_after_service')
    return null;
  return (
    <p className="text-small text-hint mt-2 wrap-anywhere">
      {t('transaction_id')}: {transactionId}
    </p>
  );
});
