/*
 * Reminds the customer of an unfinished transfer in a dialog on desktop and in a sheet elsewhere,
 * and offers ways on: pay now, change to cash or cancel. The last two buttons appear only if the
 * booking allows them. The booking passed in may be out of date by the time a button is pressed,
 * so changing to cash first asks the server whether there is still something to pay.
 */
import { observer } from 'mobx-react-lite';

import { askToCancel } from '#/customer/feature/booking/ask-to-cancel';
import { mayDo } from '#/customer/feature/booking/may-do';
import { whenDone } from '#/shared/api/change';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { dueOf } from '#/shared/booking/money';
import { PriceConverter } from '#/shared/money/price-converter';
import { Button } from '#/ui/button';
import { useLayer } from '#/ui/layer';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { digits, t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { openPaymentDialog } from './payment-dialog';
import { isStillToPay } from './still-to-pay';
import { mayPayInCash, switchPayment } from './switch-payment';

/**
 * Reminds the customer of a booking that is to be paid by money transfer, but lacks the details of the
 * transfer.
 */
export function openIncompleteOfflinePayment(booking: BookingDetailsContent) {
  const view = <IncompleteOfflinePaymentDialog booking={booking} />;
  const options = { title: t('your_payment_was_incomplete'), width: 480, unasked: true };
  return layout.isDesktop ? navigator.dialog(view, options) : navigator.sheet(view, options);
}

const IncompleteOfflinePaymentDialog = observer(function IncompleteOfflinePaymentDialog({
  booking,
}: {
  booking: BookingDetailsContent;
}) {
  const layer = useLayer();
  const { id = '', readableId = '' } = booking;
  const payInCash = async () => {
    // Taken before the request, because the customer may go elsewhere while it runs. In that case
    // nothing is switched and no message appears.
    const { here } = navigator;
    const isOpen = await isStillToPay(booking);
    if (here.isLeft) return;
    // `isOpen` has three values. False means that nothing is left to pay, so the dialog just
    // closes; true switches to cash and closes once that is done; undefined means that the
    // question failed, so the dialog stays open for another try.
    if (isOpen === false) layer.close();
    else if (isOpen) await whenDone(switchPayment(id), () => layer.close());
    else showMessage(t('connection_to_api_server_failed'), { toast: true });
  };

  return (
    <div className="grid gap-3 px-5 pt-2 pb-5">
      <dl className="bg-soft flex justify-around gap-4 rounded-xl p-4 text-center">
        <div>
          <dt className="text-hint text-small">{t('booking_number')}</dt>
          <dd className="font-medium">#{digits(readableId)}</dd>
        </div>
        <div>
          <dt className="text-hint text-small">{t('due_amount')}</dt>
          <dd dir="ltr" className="font-medium">
            {PriceConverter.exactly(dueOf(booking))}
          </dd>
        </div>
      </dl>
      <p className="text-hint text-center">{t('your_payment_was_incomplete_please_pay')}</p>
      <Button
        wide
        onClick={() => {
          // Close this layer first, or the payment dialog would open on top of a reminder that is
          // already answered.
          layer.close();
          openPaymentDialog(booking);
        }}
      >
        {t('confirm_payment_now')}
      </Button>
      {mayPayInCash(booking) && (
        <Button wide look="outlined" onClick={payInCash}>
          {t('switch_to_cas')}
        </Button>
      )}
      {mayDo(booking, 'regular').cancel && (
        <Button
          wide
          look="plain"
          className="text-danger"
          // Pass only the id, so that `askToCancel` loads the booking again: the customer may have paid
          // meanwhile.
          onClick={() => askToCancel('regular', { id }, () => layer.close())}
        >
          {t('cancel_booking')}
        </Button>
      )}
    </div>
  );
});
