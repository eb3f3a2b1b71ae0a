import { ReadFailure } from '#/shared/api/ask';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { dueOf, transferOf } from '#/shared/booking/money';
import { askForBooking, type BookingKind } from '#/shared/booking/shown-booking';
import { news } from '#/shared/news/news';
import { showMessage } from '#/ui/messages';
import { t } from '#/ui/texts';

/**
 * Asks the server whether a booking is still unpaid, with the amount and payment method that the customer
 * sees. If not, tells the customer what has changed, such as a payment from another phone, and returns false.
 * Returns undefined if the server doesn't respond.
 */
export async function isStillToPay(shown: BookingDetailsContent, kind: BookingKind = 'regular') {
  const { id = '' } = shown;
  const now = await askForBooking(kind, id);
  if (now instanceof ReadFailure) return undefined;
  const isOtherMethod = now.paymentMethod !== shown.paymentMethod;
  const isSent = transferOf(now) > 0 && transferOf(shown) === 0;
  const isCanceled = now.bookingStatus === 'canceled';
  const isSame = !isOtherMethod && !isSent && dueOf(now) === dueOf(shown);
  if (isSame && !now.isPaid && !isCanceled) return true;
  news.tell('booking', { bookingId: id });
  if (isCanceled) showMessage(t('now_canceled'), { type: 'info' });
  else if (now.isPaid) showMessage(t('your_payment_confirm_successfully'), { type: 'success', seconds: 4 });
  else if (isOtherMethod && now.paymentMethod === 'cash_after_service')
    showMessage(t('payment_method_changed'), { type: 'success' });
  else if (isSent) showMessage(t('transfer_being_checked'), { type: 'info' });
  else showMessage(t('price_changed_look_again'), { type: 'info' });
  return false;
}
