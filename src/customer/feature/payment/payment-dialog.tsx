/*
 * Shows what is still due for a booking and settles it in the way the customer picks. The dialog
 * owns one `PaymentChoice`; `PaymentPage` changes it, and `pay` reads it when the button is
 * pressed. Before anything is paid, `pay` checks that the choice is complete, that the server
 * still has the same booking to pay, and that the wallet still covers its part. Then it opens the
 * page for money transfers, starts an online payment or switches the booking to cash or the
 * wallet.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { CartController } from '#/customer/feature/cart/cart-controller';
import { RequiredSection } from '#/customer/feature/checkout/question';
import { pages } from '#/customer/pages';
import { whenDone } from '#/shared/api/change';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { dueOf } from '#/shared/booking/money';
import { PriceConverter } from '#/shared/money/price-converter';
import { payOnline } from '#/shared/payment/pay-online';
import { Button } from '#/ui/button';
import { useLayer } from '#/ui/layer';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { PaymentChoice } from './payment-choice';
import { PaymentPage } from './payment-page';
import { isStillToPay } from './still-to-pay';
import { switchPayment } from './switch-payment';

/** Lets the customer pay what is still due for a booking, or change how it will be paid. */
export function openPaymentDialog(booking: BookingDetailsContent) {
  // Load the cart because the server's response about it contains the wallet's balance.
  void find(CartController).getCartListFromServer();
  const view = <PaymentDialog booking={booking} />;
  const options = { title: t('confirm_payment_now'), width: 480 };
  return layout.isDesktop ? navigator.dialog(view, options) : navigator.sheet(view, options);
}

const PaymentDialog = observer(function PaymentDialog({ booking }: { booking: BookingDetailsContent }) {
  const layer = useLayer();
  const { id = '', bookingPartialPayments = [], bookingStatus, paymentMethod } = booking;
  // Created once, so the customer's choices survive each new render. The function reads the
  // booking that the dialog was opened with.
  const [payment] = useState(
    () =>
      new PaymentChoice(() => ({
        total: dueOf(booking),
        isPartlyPaid: bookingPartialPayments.length > 0,
        isJobOver: bookingStatus === 'completed',
        isTransfer: paymentMethod === 'offline_payment',
      })),
  );
  // Set when the button is pressed. The mark below also needs a current problem, so it disappears
  // as soon as the customer has chosen what was missing.
  const [isMissing, setMissing] = useState(false);
  const pay = async () => {
    // Read before the first wait, so the method and the shares used further down are those at the
    // time of the press.
    const { method = '', problem, shares, isOnline } = payment;
    setMissing(problem !== undefined);
    if (problem) return showMessage(problem, { type: 'info', toast: true });
    const { here } = navigator;
    const isOpen = await isStillToPay(booking);
    if (here.isLeft) return undefined;
    // This must come before the next check: `undefined` means that the server didn't respond, and
    // `!isOpen` would close the dialog for that too.
    if (isOpen === undefined) return showMessage(t('connection_to_api_server_failed'), { toast: true });
    // `isStillToPay` has already told the customer what has changed.
    if (!isOpen) return layer.close();
    // If the wallet's part has changed, the dialog stays open with the new amounts, so that the
    // customer can decide again.
    if (!(await payment.stillHolds()) || here.isLeft) return undefined;
    if (method === 'offline_payment') {
      layer.close();
      return navigator.to(
        pages.offlinePayment({
          page: 'others',
          id,
          isPartial: shares.isPartial,
          offlineId: payment.offlineMethodId,
        }),
      );
    }
    const paid = isOnline
      ? payOnline({
          purpose: 'switch-payment-method',
          about: { bookingId: id },
          method,
          query: { booking_id: id, switch_offline_to_digital: 1, is_partial: shares.isPartial ? 1 : 0 },
        })
      : find(CartController).whileOrdered(switchPayment(id, method, shares.isPartial));
    // In the phone app, this dialog would still be open after the payment page, so close it.
    await whenDone(paid, () => layer.close());
    return undefined;
  };

  return (
    <>
      <div className="px-5 pt-1 pb-3">
        <p className="mb-4 text-center">
          <span className="text-hint block">{t('due_amount')}</span>
          <strong dir="ltr" className="text-over-large">
            {PriceConverter.exactly(payment.total)}
          </strong>
        </p>
        <RequiredSection missing={isMissing && payment.problem !== undefined} className="-m-2 rounded-xl p-2">
          <PaymentPage payment={payment} />
        </RequiredSection>
      </div>
      <div className="bg-card sticky bottom-0 px-5 pt-2 pb-5">
        <Button wide disabled={payment.isEmpty} onClick={pay}>
          {t(payment.isOnline ? 'pay_now' : 'complete_payment')}
        </Button>
      </div>
    </>
  );
});
