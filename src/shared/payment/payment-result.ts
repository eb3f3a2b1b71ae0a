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
  /** "closed" when the page was left before it told anything: the money may have gone all the same. */
  readonly outcome: 'paid' | 'refused' | 'canceled' | 'closed';
  /** The number by which people know the booking that was paid. */
  readonly readableId?: string | undefined;
  /** For this the server tells more about the payment. Nobody else may learn it. */
  readonly transaction?: string | undefined;
}

/** What an address says about a payment. Only the service's own pages are believed, and only their exact words. */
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

/** What the server tells about a payment in one word of an address. */
export function readToken(token = '') {
  const about = pairsIn(token);
  return {
    readableId: about.get('attribute_id') ?? undefined,
    transaction: about.get('transaction_reference') ?? undefined,
  };
}

/** Reads "&&key=value&&key=value" out of its base64. */
function pairsIn(token: string) {
  try {
    const text = atob(token.replace(/[ -]/g, '+').replace(/_/g, '/'));
    return new URLSearchParams(text);
  } catch {
    return new URLSearchParams();
  }
}
