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
  /** Name of what is paid for. The role app's `afterPayment` decides by this name how to continue. */
  purpose: string;
  /** Data that `afterPayment` needs, such as a booking's id. Nothing secret. */
  about?: Readonly<Record<string, string>>;
}

interface Payment extends Purpose {
  /** Name of the payment gateway in the server's settings. */
  method: string;
  /** Further parameters for the payment page, besides payer and method. */
  query: Record<string, string | number | undefined>;
}

/**
 * Returns the origin to which the payment page leads back. A phone's app watches for a URL there, and then
 * closes the payment page.
 */
export const returnAddress = () => (isNative ? network.origin : location.origin);

/**
 * Opens the payment page. Returns false if the user has left the current page meanwhile, or if opening
 * failed.
 */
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
 * Opens a payment page by a URL from the server. When the page is closed, the role app's `afterPayment`
 * continues. The URL can contain secrets, so it is neither logged nor stored.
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
  // A slow browser still shows the app for a moment before the payment page opens. This pause keeps the
  // button busy until then.
  else if (!isNative) await pause(leavingTime);
  return opened;
}

/**
 * Opens the pages again that were open before the payment. In a phone's app they are still open, and `pages`
 * is empty.
 */
export function showPagesBefore({ pages = [] }: PaymentNote) {
  if (pages.length > 0) navigator.openStack(pages);
}
