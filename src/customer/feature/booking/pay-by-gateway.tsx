/*
 * Lets the customer choose an online payment method for a booking or one visit, and starts the
 * payment. The sheet takes its methods from the configuration and shows the amount due. On paying,
 * it closes and passes the chosen method to `payOnline`, with the parameters that `purposeOf`
 * derives from the booking and its kind.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { configuration } from '#/customer/api/configuration';
import { optionOf } from '#/customer/feature/payment/payment-page';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { dueOf } from '#/shared/booking/money';
import type { BookingKind } from '#/shared/booking/shown-booking';
import { PriceConverter } from '#/shared/money/price-converter';
import { payOnline } from '#/shared/payment/pay-online';
import { Button } from '#/ui/button';
import { Choice } from '#/ui/choice';
import { useLayer } from '#/ui/layer';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

interface PaymentProps {
  booking: BookingDetailsContent;
  kind: BookingKind;
}

/** Pays online for what was to be paid in cash: a booking, or one date of a series. */
export const openGateways = (payment: PaymentProps) =>
  navigator.sheet(<Gateways {...payment} />, { title: t('pay_via_online'), width: 480 });

/** What tells the payment page which booking is paid, and the app what follows. */
const purposeOf = ({ id = '', bookingId }: BookingDetailsContent, kind: BookingKind) => ({
  about: { bookingId: id },
  ...(kind === 'occurrence'
    ? {
        purpose: 'repeat-booking',
        query: { is_repeat_single_booking: 1, booking_repeat_id: id, booking_id: bookingId },
      }
    : { purpose: 'switch-payment-method', query: { booking_id: id, switch_cod_to_digital: 1 } }),
});

const Gateways = observer(function Gateways({ booking, kind }: PaymentProps) {
  const layer = useLayer();
  const { digitalPayment, paymentGateways = [] } = configuration();
  // An empty list stands for both cases without a method: digital payment is off, or no entry has
  // a `gateway`. It leads to the red text and a disabled button. Entries without a `gateway` are
  // dropped, so a, none, b becomes a, b.
  const methods = digitalPayment ? paymentGateways.flatMap(({ gateway }) => gateway ?? []) : [];
  // A single method is chosen in advance, so one tap is enough to pay. With several, the customer
  // must choose. The initial value counts only for the first render.
  const [chosen, setChosen] = useState(methods.length === 1 ? methods[0] : undefined);
  const pay = () => {
    // Reached when there are several methods and none is chosen yet, as the button is disabled
    // only for an empty list. The sheet stays open for the choice.
    if (!chosen) return showMessage(t('select_payment_method'), { type: 'info', toast: true });
    layer.close();
    // For a visit, its own `id` goes out as `booking_repeat_id` and the series' `bookingId` as
    // `booking_id`. Otherwise `id` itself is the `booking_id`.
    return payOnline({ method: chosen, ...purposeOf(booking, kind) });
  };
  return (
    <>
      <div className="px-4 pt-1 pb-3">
        <p className="mb-4 text-center">
          <span className="text-hint block">{t('amount_due')}</span>
          <strong dir="ltr" className="text-over-large">
            {PriceConverter.inFull(dueOf(booking))}
          </strong>
        </p>
        {methods.length > 0 ? (
          <Choice
            hideLabel
            look="cards"
            label={t('select_payment_method')}
            value={chosen}
            onChange={setChosen}
            options={methods.map(optionOf)}
          />
        ) : (
          <p className="text-danger text-center">{t('no_payment_method_available')}</p>
        )}
      </div>
      <div className="bg-card sticky bottom-0 px-4 pt-2 pb-4">
        <Button wide disabled={methods.length === 0} onClick={() => void pay()}>
          {t('pay_now')}
        </Button>
      </div>
    </>
  );
});
