import { isNative } from '#/platform/device';
import { openInApp } from '#/platform/in-app';
import { network } from '#/platform/network';
import { pause } from '#/platform/pause';
import { base64url } from '#/shared/api/base64url';
import { withQuery } from '#/shared/api/path';
import { side } from '#/shared/side/side';
import { audience } from '#/shared/store/audience';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';
import { word } from '#/ui/words';

import { type PaymentNote, paymentNote } from './payment-note';
import { type PaymentResult, readPaymentResult } from './payment-result';

const leavingTime = 5000;

interface Purpose {
  /** What is paid for: the side's `afterPayment` goes on by it. */
  purpose: string;
  /** What that needs to know, such as a booking's id. Nothing secret. */
  about?: Readonly<Record<string, string>>;
}

interface Payment extends Purpose {
  /** The gateway's key. */
  method: string;
  /** What the payment page is told besides who pays how. */
  query: Record<string, string | number | undefined>;
}

/** A browser's page comes back to where the app is; on a phone the app only watches it. */
export const returnAddress = () => (isNative ? network.origin : location.origin);

/** Opens the payment page for something. False when it can't be opened, and the user has been told, or has left. */
export async function payOnline({ method, query, ...purpose }: Payment) {
  const { payer } = side().payments;
  const { here } = navigator;
  const id = await payer();
  if (here.isLeft) return false;
  if (!id) {
    showMessage(t('connection_to_api_server_failed'));
    return false;
  }
  const address = withQuery(`${network.origin}/payment`, {
    payment_method: method,
    access_token: base64url(id),
    callback: returnAddress(),
    payment_platform: 'app',
    ...query,
  });
  return openPaymentPage(address, purpose);
}

/**
 * Opens a payment page whose address the server gave. What follows when it is through is the side's `afterPayment`. The
 * address can hold secrets: it is neither logged nor kept.
 */
export async function openPaymentPage(address: string, { purpose, about = {} }: Purpose) {
  const note: PaymentNote = { role: side().role, account: audience().account, purpose, about };
  let result: PaymentResult = { outcome: 'closed' };
  paymentNote.keep({ ...note, pages: navigator.pages.map((page) => page.address ?? '/') });
  const opened = await openInApp(address, {
    closeLabel: word('close'),
    onAddress(shown) {
      if (result.outcome !== 'closed') return 'close';
      result = readPaymentResult(shown) ?? result;
      return result.outcome === 'closed' ? undefined : 'close';
    },
    onClosed() {
      paymentNote.forget();
      void side().payments.afterPayment(result, note);
    },
  });
  if (!opened) {
    paymentNote.forget();
    showMessage(t('payment_page_not_opened'));
  }
  // A slow browser still shows the app for a moment: the button that led here stays busy.
  else if (!isNative) await pause(leavingTime);
  return opened;
}

/** Shows the pages again from which the payment page was opened. On a phone they still show. */
export function showPagesBefore({ pages = [] }: PaymentNote) {
  if (pages.length > 0) navigator.openStack(pages);
}
