import { isNative } from '#/platform/device';
import { side } from '#/shared/side/side';
import { navigator } from '#/ui/navigator';

import { paymentNote, paymentResultPath } from './payment-note';

/**
 * Continues after the user has left a payment page without a result, such as by the browser's back button. If
 * a phone has ended the app meanwhile, also opens the earlier pages again.
 */
export function handleLeftPayment({ isAtFirstPage = false } = {}) {
  if (navigator.address.startsWith(paymentResultPath)) return;
  const note = paymentNote.take();
  if (!note) return;
  // In a browser, keep the stored data of the payment: the forward button leads back to the payment page, and
  // the result page needs the data if the user pays there.
  if (!isNative) paymentNote.keep({ ...note, isLeft: true });
  if (note.isLeft || note.role !== side().role) return;
  // If the user has gone on to another page, don't ask about the payment.
  if (!isNative && note.pages?.at(-1) !== navigator.address) return;
  // Reopens the pages that were open before the payment. `afterPayment` would do it too late: a tapped
  // notification may have opened another page by then.
  if (isNative && isAtFirstPage && note.pages?.length) navigator.openStack(note.pages);
  void side().payments.afterPayment({ outcome: 'closed' }, { ...note, pages: [] });
}
