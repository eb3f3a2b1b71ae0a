import { isStillToPay } from '#/customer/feature/payment/still-to-pay';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { dueOf } from '#/shared/booking/money';
import type { BookingKind } from '#/shared/booking/shown-booking';
import { openGateways } from '#/shared/payment/gateway-sheet';
import { payOnline } from '#/shared/payment/pay-online';
import { behindLoader } from '#/ui/panels/behind-loader';
import { t } from '#/ui/texts';

/**
 * Returns the parameters that tell the payment page which booking is paid, and the app what to do afterwards.
 */
const purposeOf = ({ id = '', bookingId }: BookingDetailsContent, kind: BookingKind) => ({
  about: { bookingId: id },
  ...(kind === 'occurrence'
    ? {
        purpose: 'repeat-booking',
        query: { is_repeat_single_booking: 1, booking_repeat_id: id, booking_id: bookingId },
      }
    : { purpose: 'switch-payment-method', query: { booking_id: id, switch_cod_to_digital: 1 } }),
});

/** Pays a booking, or one visit of a repeated booking, online instead of in cash. */
export const payByGateway = (booking: BookingDetailsContent, kind: BookingKind) =>
  openGateways(t('pay_via_online'), {
    amount: dueOf(booking),
    yes: t('pay_now'),
    async pay(method) {
      // If this check gets no response, go on: the payment page refuses a booking that is already paid.
      if ((await behindLoader(isStillToPay(booking, kind))) === false) return;
      await payOnline({ method, ...purposeOf(booking, kind) });
    },
  });
