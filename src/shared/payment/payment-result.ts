import { readUrl } from '#/platform/links';
import { network } from '#/platform/network';

const outcomes = {
  success: 'paid',
  fail: 'refused',
  failed: 'refused',
  cancel: 'canceled',
  canceled: 'canceled',
  cancelled: 'canceled',
} as const;

export interface PaymentResult {
  /** "closed" if the page was left without a result: the payment may still have gone through. */
  readonly outcome: 'paid' | 'refused' | 'canceled' | 'closed';
  /** Number of the paid booking, as users see it. */
  readonly readableId?: string | undefined;
  /** Secret transaction id. A request with this id returns the details of the payment. */
  readonly transaction?: string | undefined;
}

/**
 * Reads a payment's result from the parameters of a URL: `flag`, such as "success", and `token`. Returns
 * undefined for other hosts than the server's and the app's, and for an unknown `flag`.
 */
export function readPaymentResult(address: string): PaymentResult | undefined {
  const url = readUrl(address);
  const flag = url?.searchParams.get('flag') ?? '';
  const isOwn = [network.origin, globalThis.location?.origin].some(
    (known) => known && readUrl(known)?.origin === url?.origin,
  );
  if (!url || !isOwn || !Object.hasOwn(outcomes, flag)) return undefined;
  return {
    outcome: outcomes[flag as keyof typeof outcomes],
    ...readToken(url.searchParams.get('token') ?? ''),
  };
}

/** Reads the booking's number and the transaction from the `token` of a URL. */
export function readToken(token = '') {
  const about = pairsIn(token);
  return {
    readableId: about.get('attribute_id') ?? undefined,
    transaction: about.get('transaction_reference') ?? undefined,
  };
}

/** Decodes a token, which is base64 of "&&key=value&&key=value". */
function pairsIn(token: string) {
  try {
    const text = atob(token.replace(/[ -]/g, '+').replace(/_/g, '/'));
    return new URLSearchParams(text);
  } catch {
    return new URLSearchParams();
  }
}
