import { BookingDetailsRepo } from '#/customer/feature/booking/booking-details-repo';
import { ask, Refusal } from '#/shared/api/ask';
import { BookingDetailsContent } from '#/shared/booking/booking-model';
import { dueOf } from '#/shared/booking/money';
import type { BookingKind } from '#/shared/booking/shown-booking';
import { news } from '#/shared/news/news';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

/**
 * Whether a booking is still to be paid as it is shown: another tab, or a request whose answer got lost, may have paid it.
 * Then the customer is told, and the booking shows anew. Undefined while the server doesn't say.
 */
export async function isStillToPay(shown: BookingDetailsContent, kind: BookingKind = 'regular') {
  const { id = '' } = shown;
  const repo = find(BookingDetailsRepo);
  const answer = kind === 'occurrence' ? repo.getSubBookingDetails(id) : repo.getBookingDetails(id);
  const now = await ask(answer, BookingDetailsContent.read);
  if (now instanceof Refusal) return undefined;
  const isOtherMethod = now.paymentMethod !== shown.paymentMethod;
  if (!now.isPaid && !isOtherMethod && dueOf(now) === dueOf(shown)) return true;
  news.tell('booking', { bookingId: id });
  if (now.isPaid) showMessage(t('your_payment_confirm_successfully'), { type: 'success', seconds: 4 });
  else if (isOtherMethod && now.paymentMethod === 'cash_after_service')
    showMessage(t('payment_method_changed'), { type: 'success' });
  else showMessage(t('price_changed_look_again'), { type: 'info' });
  return false;
}
