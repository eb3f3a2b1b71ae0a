import { clock } from '#/platform/clock';
import { amount, many, type Of, one, orElse, record, text } from '#/shared/records/record';
import { addDays } from '#/shared/time/calendar';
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
export function effectiveStatus({ status = 'pending', validUntil }: CrmOffer) {
  const until = readCrmTime(validUntil);
  const isDay = until?.getHours() === 0 && until.getMinutes() === 0;
  // A day lasts until its end.
  const end = until && addDays(until, isDay ? 1 : 0);
  return status === 'pending' && end && end < clock.now ? 'expired' : status;
}
