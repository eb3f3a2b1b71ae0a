import { isNative } from '#/platform/device';
import { side } from '#/shared/side/side';
import { navigator } from '#/ui/navigator';

import { paymentNote, paymentResultPath } from './payment-note';

/**
 * Handles a payment page that was left without a result. In a browser, the back button reloads the app at the
 * page where it was. If a phone has ended the app, it starts at its home page: then the earlier pages are
 * opened again.
 */
export function handleLeftPayment({ isAtFirstPage = false } = {}) {
  if (navigator.address.startsWith(paymentResultPath)) return;
  const note = paymentNote.take();
  if (!note) return;
  // In a browser, the forward button opens the payment page again, and a payment there needs the note.
  if (!isNative) paymentNote.keep({ ...note, isLeft: true });
  if (note.isLeft || note.role !== side().role) return;
  // If the user has gone on to another page, don't ask about the payment.
  if (!isNative && note.pages?.at(-1) !== navigator.address) return;
  // Open the earlier pages first, as a tapped notification may open another page above them.
  if (isNative && isAtFirstPage && note.pages?.length) navigator.openStack(note.pages);
  void side().payments.afterPayment({ outcome: 'closed' }, { ...note, pages: [] });
}
