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
  // In a browser, keep the note, because the user may return to the payment page.
  if (!isNative) paymentNote.keep({ ...note, isLeft: true });
  if (note.isLeft || note.role !== side().role) return;
  // Don't interrupt a user who has already opened another page.
  if (!isNative && note.pages?.at(-1) !== navigator.address) return;
  // Reopen the earlier pages now, before a tapped notification can open another page.
  if (isNative && isAtFirstPage && note.pages?.length) navigator.openStack(note.pages);
  void side().payments.afterPayment({ outcome: 'closed' }, { ...note, pages: [] });
}
