import { configuration } from '#/customer/api/configuration';
import { CheckoutRepo } from '#/customer/feature/checkout/checkout-repo';
import { change, whether } from '#/shared/api/change';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { askForBooking } from '#/shared/booking/shown-booking';
import { side } from '#/shared/side/side';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

/** Whether Morvane accepts cash and the job isn't over, so that somebody can still take the money. */
export const mayPayInCash = ({ bookingStatus }: BookingDetailsContent) =>
  configuration().cashAfterService === true && bookingStatus !== 'completed' && bookingStatus !== 'canceled';

/** Changes how a booking is paid, by default to cash after the work. */
export const switchPayment = (bookingId: string, method = 'cash_after_service', isPartial = false) =>
  change(find(CheckoutRepo).switchPaymentMethod(bookingId, method, isPartial), {
    about: { booking: { bookingId }, wallet: {} },
    isDone: () =>
      whether(askForBooking('regular', bookingId), ({ paymentMethod }) => paymentMethod === method),
    // If the server refuses, the payment method may have been switched off, so load the configuration again.
    refused: () => void side().settings().getConfigData(),
    doneText: t(method === 'wallet_payment' ? 'your_payment_confirm_successfully' : 'payment_method_changed'),
  });
