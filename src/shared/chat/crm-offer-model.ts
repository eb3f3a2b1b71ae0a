import { clock } from '#/platform/clock';
import { amount, many, type Of, one, orElse, record, text } from '#/shared/records/record';
import { readCrmTime } from '#/shared/time/read';

/** What a provider offers in a chat, with its price. All times are on the CRM's clock. */
export const CrmOffer = record({
  id: text,
  title: text,
  description: text,
  items: many(record({ name: text, quantity: orElse(1, amount), unitPrice: amount })),
  total: amount,
  scheduledAt: text,
  validUntil: text,
  /** "pending", "accepted", "declined", "withdrawn" or "expired". */
  status: text,
  channelId: text,
  /** The job that an accepted offer has become. */
  crmJobId: text,
  createdAt: text,
  provider: one(record({ companyName: text, logoFullPath: text })),
});
export type CrmOffer = Of<typeof CrmOffer>;

/** Nobody can answer an offer whose time is over, whether the server has noticed or not. */
export function effectiveStatus({ status = 'pending', validUntil = '' }: CrmOffer) {
  // A day alone lasts until its end.
  const end = readCrmTime(/^\d{4}-\d\d-\d\d$/.test(validUntil) ? `${validUntil} 23:59:59` : validUntil);
  return status === 'pending' && end && end < clock.now ? 'expired' : status;
}
