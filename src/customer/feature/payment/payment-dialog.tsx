import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { CartController } from '#/customer/feature/cart/cart-controller';
import { CheckoutRepo } from '#/customer/feature/checkout/checkout-repo';
import { pages } from '#/customer/pages';
import { succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { dueOf } from '#/shared/booking/money';
import { PriceConverter } from '#/shared/money/price-converter';
import { news } from '#/shared/news/news';
import { payOnline } from '#/shared/payment/pay-online';
import { Button } from '#/ui/button';
import { useBackPress, useLayer } from '#/ui/layer';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { PaymentChoice } from './payment-choice';
import { PaymentPage } from './payment-page';
import { isStillToPay } from './still-to-pay';

/** Lets the customer pay what is still due of a booking, or pay it another way. */
export function openPaymentDialog(booking: BookingDetailsContent) {
  // The cart brings what is in the wallet.
  void find(CartController).getCartListFromServer();
  const view = <PaymentDialog booking={booking} />;
  const options = { title: t('choose_payment_method'), width: 480 };
  return layout.isDesktop ? navigator.dialog(view, options) : navigator.sheet(view, options);
}

const PaymentDialog = observer(function PaymentDialog({ booking }: { booking: BookingDetailsContent }) {
  const layer = useLayer();
  const { id = '', bookingPartialPayments = [] } = booking;
  const [busy, setBusy] = useState(false);
  const [payment] = useState(
    () =>
      new PaymentChoice(() => ({
        total: dueOf(booking),
        isPartlyPaid: bookingPartialPayments.length > 0,
      })),
  );
  useBackPress(() => busy);

  const pay = async () => {
    const { method = '', problem, shares, isOnline } = payment;
    if (problem) return showMessage(problem, { type: 'info', toast: true });
    const isOpen = await isStillToPay(booking);
    if (isOpen === undefined) return showMessage(t('connection_to_api_server_failed'), { toast: true });
    if (!isOpen) return layer.close();
    if (method === 'offline_payment') {
      layer.close();
      return navigator.to(
        pages.offlinePayment({
          page: 'others',
          id,
          amount: shares.due,
          isPartial: shares.isPartial,
          offlineId: payment.offlineMethodId,
        }),
      );
    }
    if (isOnline) {
      const opened = await payOnline({
        purpose: 'switch-payment-method',
        about: { bookingId: id },
        method,
        query: { booking_id: id, switch_offline_to_digital: 1, is_partial: shares.isPartial ? 1 : 0 },
      });
      // On a phone the app waits below the payment page, and may not ask for the same money again.
      if (opened) layer.close();
      return undefined;
    }
    const answer = await find(CheckoutRepo).switchPaymentMethod(id, method, shares.isPartial);
    // Whatever the answer was: the booking itself knows how it is paid now.
    news.tell('booking', { bookingId: id });
    news.tell('wallet', {});
    if (answer.isFailure && (await isStillToPay(booking)) === false) return layer.close();
    if (!succeeded(answer)) return ApiChecker.checkApi(answer, false);
    layer.close();
    return showMessage(
      t(method === 'wallet_payment' ? 'your_payment_confirm_successfully' : 'payment_method_changed'),
      {
        type: 'success',
        toast: true,
      },
    );
  };

  const confirmPayment = async () => {
    setBusy(true);
    try {
      await pay();
    } finally {
      setBusy(false);
    }
  };

  return (
    <>
      <div className="px-4 pt-1 pb-3">
        <p className="mb-4 text-center">
          <span className="text-hint block">{t('due_amount')}</span>
          <strong dir="ltr" className="text-over-large">
            {PriceConverter.inFull(payment.total)}
          </strong>
        </p>
        <PaymentPage payment={payment} />
      </div>
      <div className="bg-card sticky bottom-0 px-4 pt-2 pb-4">
        <Button wide busy={busy} disabled={payment.isEmpty} onClick={() => void confirmPayment()}>
          {t(payment.isOnline ? 'pay_now' : 'complete_payment')}
        </Button>
      </div>
    </>
  );
});
