/*
 * Shows how a booking is paid and offers the steps that fit its state: paying online, reporting a
 * bank transfer, correcting that report or changing to cash. `PaymentView` first works out whether
 * the booking is unpaid and the customer's own, and both groups of buttons depend on that. The
 * transfer buttons have their own component, which chooses between reporting and correcting.
 * Changing to cash goes through a confirmation before any request is made.
 */
import { observer } from 'mobx-react-lite';

import { configuration } from '#/customer/api/configuration';
import { openPaymentDialog } from '#/customer/feature/payment/payment-dialog';
import { mayPayInCash, switchPayment } from '#/customer/feature/payment/switch-payment';
import { Images } from '#/customer/images';
import { pages } from '#/customer/pages';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { dueOf, hasToldOfTransfer } from '#/shared/booking/money';
import { PaymentCard } from '#/shared/booking/payment-card';
import type { BookingKind } from '#/shared/booking/shown-booking';
import { Button } from '#/ui/button';
import { navigator } from '#/ui/navigator';
import { confirm } from '#/ui/panels/confirm';
import { t } from '#/ui/texts';

import { isOwn } from './may-do';
import { payByGateway } from './pay-by-gateway';

interface PaymentProps {
  booking: BookingDetailsContent;
  kind: BookingKind;
}

/** Card with a booking's payment method and status, and what the customer can do about them. */
export const PaymentView = observer(function PaymentView({ booking, kind }: PaymentProps) {
  const { paymentMethod, isPaid, bookingStatus, offlinePaymentDeniedNote } = booking;
  // A booking can also be found by its number, so ownership is checked as well; others see the
  // card without buttons.
  const isUnpaid = !isPaid && isOwn(booking);
  // Cancellation rules out paying online but not the transfer buttons, which use `isUnpaid` and
  // look at the status themselves.
  const isOpen = isUnpaid && bookingStatus !== 'canceled';
  const isOffline = paymentMethod === 'offline_payment';
  return (
    <PaymentCard booking={booking}>
      {isOffline && offlinePaymentDeniedNote && !isPaid && (
        <p className="tinted mt-3 rounded-lg p-3 [--tint:var(--danger)]">
          <b>{t('denied_note')}</b> {offlinePaymentDeniedNote}
        </p>
      )}
      {isUnpaid && isOffline && kind === 'regular' && <OfflineActions booking={booking} />}
      {isOpen && dueOf(booking) > 0 && mayPayOnline(booking, kind) && (
        <Button wide look="outlined" className="mt-4" onClick={() => payByGateway(booking, kind)}>
          {t('pay_online_now')}
        </Button>
      )}
    </PaymentCard>
  );
});

/**
 * Whether the customer may pay online instead of in cash. One visit of a repeated booking can be paid online
 * once a provider has accepted it.
 */
function mayPayOnline({ paymentMethod, bookingStatus }: BookingDetailsContent, kind: BookingKind) {
  // For a visit, only the status counts, not the payment method or the setting below. A pending
  // visit gives false, an ongoing one true.
  if (kind === 'occurrence') return bookingStatus === 'accepted' || bookingStatus === 'ongoing';
  // A setting that is missing counts as off.
  return paymentMethod === 'cash_after_service' && configuration().isCodToDigitalPaymentEnabled === true;
}

/**
 * Buttons to report a money transfer, or to correct the report until Morvane has confirmed that the money
 * arrived. For a canceled booking, only the correction is offered.
 */
const OfflineActions = observer(function OfflineActions({ booking }: { booking: BookingDetailsContent }) {
  const { id = '', bookingOfflinePayment: proof = [], bookingStatus, offlinePaymentDeniedNote } = booking;
  const isCanceled = bookingStatus === 'canceled';
  // No transfer reported yet. A canceled booking then gets nothing, as there is no more to pay.
  // After a denial, the line about the incomplete payment is left out, because `PaymentView`
  // already shows the reason above.
  if (!hasToldOfTransfer(booking)) {
    return isCanceled ? null : (
      <>
        {!offlinePaymentDeniedNote && <p className="text-danger mt-3">{t('payment_incomplete')}</p>}
        <Button wide className="mt-3" onClick={() => openPaymentDialog(booking)}>
          {t('confirm_payment_now')}
        </Button>
      </>
    );
  }
  // The buttons below correct a report, so they need its details. If the booking came without
  // them, there is nothing to correct.
  if (proof.length === 0) return null;
  return (
    <div className="mt-4 flex flex-wrap gap-3 *:flex-1 *:basis-36">
      {mayPayInCash(booking) && (
        <Button look="outlined" onClick={() => askToPayInCash(id)}>
          {t('switch_to_cas')}
        </Button>
      )}
      <Button onClick={() => navigator.to(pages.offlinePayment({ page: 'booking_details', id }))}>
        {t('update_payment_info')}
      </Button>
    </div>
  );
});

/**
 * `void` drops the promise of `confirm`, because the click handler has no use for the answer.
 */
const askToPayInCash = (bookingId: string) =>
  void confirm({
    picture: Images.warning,
    title: t('are_you_sure_to_pay_in_cash'),
    description: t('are_you_sure_to_change_payment_offline_to_cas'),
    yes: t('yes_continue'),
    // Passed as a function, so that the request isn't sent when the dialog opens but only when
    // `confirm` runs it.
    run: () => switchPayment(bookingId),
  });
