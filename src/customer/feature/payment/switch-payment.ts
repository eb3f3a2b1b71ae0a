import { configuration } from '#/customer/api/configuration';
import { CheckoutRepo } from '#/customer/feature/checkout/checkout-repo';
import { change, whether } from '#/shared/api/change';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { askForBooking } from '#/shared/booking/shown-booking';
import { side } from '#/shared/side/side';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

/** Whether the business accepts cash and somebody will still come to take it. */
export const mayPayInCash = ({ bookingStatus }: BookingDetailsContent) =>
  configuration().cashAfterService === true && bookingStatus !== 'completed' && bookingStatus !== 'canceled';

/** Changes how a booking is paid, by default to cash after the work. */
export const switchPayment = (bookingId: string, method = 'cash_after_service', isPartial = false) =>
  change(find(CheckoutRepo).switchPaymentMethod(bookingId, method, isPartial), {
    about: { booking: { bookingId }, wallet: {} },
    isDone: () =>
      whether(askForBooking('regular', bookingId), ({ paymentMethod }) => paymentMethod === method),
    // The payment method may have been switched off since the configuration was loaded.
    refused: () => void side().settings().getConfigData(),
    doneText: t(method === 'wallet_payment' ? 'your_payment_confirm_successfully' : 'payment_method_changed'),
  });
