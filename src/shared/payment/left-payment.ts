import { isNative } from '#/platform/device';
import { side } from '#/shared/side/side';
import { navigator } from '#/ui/navigator';

import { paymentNote, paymentResultPath } from './payment-note';

/**
 * A step back from a payment page starts the app anew where it was, without a word about the payment. So does a phone that
 * has ended the app meanwhile, but at its first page: then those from which it was paid show again.
 */
export function endLeftPayment({ isAtFirstPage = false } = {}) {
  if (navigator.address.startsWith(paymentResultPath)) return;
  const note = paymentNote.take();
  if (!note) return;
  // A step forward leads to the payment page again, and what is paid there then has to be told too.
  if (!isNative) paymentNote.keep({ ...note, isLeft: true });
  if (note.isLeft || note.role !== side().role) return;
  // Who went on to something else isn't asked any more.
  if (!isNative && note.pages?.at(-1) !== navigator.address) return;
  // At once: a tapped notification may open something above them.
  if (isNative && isAtFirstPage && note.pages?.length) navigator.openStack(note.pages);
  void side().payments.afterPayment({ outcome: 'closed' }, { ...note, pages: [] });
}
