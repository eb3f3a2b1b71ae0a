import { isNative } from '#/platform/device';
import { side } from '#/shared/side/side';
import { navigator } from '#/ui/navigator';

import { paymentNote, paymentResultPath } from './payment-note';

/**
 * Handles a payment page that was left without a result. In a browser, the back button restarts the app where
 * it was. A phone that has ended the app restarts it at its first page: then the earlier pages are opened
 * again.
 */
export function handleLeftPayment({ isAtFirstPage = false } = {}) {
  if (navigator.address.startsWith(paymentResultPath)) return;
  const note = paymentNote.take();
  if (!note) return;
  // The forward button leads to the payment page again, and a payment there needs the note.
  if (!isNative) paymentNote.keep({ ...note, isLeft: true });
  if (note.isLeft || note.role !== side().role) return;
  // A user who has gone on to another page isn't asked about the payment.
  if (!isNative && note.pages?.at(-1) !== navigator.address) return;
  // These pages open first, as a tapped notification may open another one above them.
  if (isNative && isAtFirstPage && note.pages?.length) navigator.openStack(note.pages);
  void side().payments.afterPayment({ outcome: 'closed' }, { ...note, pages: [] });
}
