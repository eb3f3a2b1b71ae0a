import { CheckoutRepo } from '#/customer/feature/checkout/checkout-repo';
import { succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { news } from '#/shared/realtime/news';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

/** Has a booking paid in cash when the work is done. */
export async function switchToCash(bookingId: string) {
  const answer = await find(CheckoutRepo).switchPaymentMethod(bookingId, 'cash_after_service', false);
  // Whatever the answer was: the booking itself knows how it is paid now.
  news.tell('booking', { bookingId });
  if (succeeded(answer)) showMessage(t('payment_method_changed'), { type: 'success' });
  else ApiChecker.checkApi(answer);
}
