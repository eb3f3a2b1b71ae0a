import { BookingDetailsRepo } from '#/customer/feature/booking/booking-details-repo';
import { CheckoutRepo } from '#/customer/feature/checkout/checkout-repo';
import { succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { BookingDetailsContent } from '#/shared/booking/booking-model';
import { news } from '#/shared/news/news';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

const cash = 'cash_after_service';

/** Has a booking paid in cash when the work is done. */
export async function switchToCash(bookingId: string) {
  const answer = await find(CheckoutRepo).switchPaymentMethod(bookingId, cash, false);
  // Whatever the answer was: the booking itself knows how it is paid now.
  news.tell('booking', { bookingId });
  if (succeeded(answer) || (answer.isFailure && (await isPaidInCash(bookingId))))
    showMessage(t('payment_method_changed'), { type: 'success' });
  else ApiChecker.checkApi(answer);
}

async function isPaidInCash(bookingId: string) {
  const answer = await find(BookingDetailsRepo).getBookingDetails(bookingId);
  return succeeded(answer) && BookingDetailsContent.fromJson(answer.content).paymentMethod === cash;
}
