import { clock } from '#/platform/clock';
import { amount, many, type Of, one, orElse, record, text } from '#/shared/records/record';
import { addDays } from '#/shared/time/calendar';
import { readCrmTime } from '#/shared/time/read';

/** A provider's price offer in a chat. Its times are in Dhaka's time, so `readCrmTime` must read them. */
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
  /** Id of the job that was created when the customer accepted the offer. */
  crmJobId: text,
  createdAt: text,
  provider: one(record({ companyName: text, logoFullPath: text })),
});
export type CrmOffer = Of<typeof CrmOffer>;

/**
 * Returns the offer's status. A pending offer that is no longer valid is "expired", even if the server still
 * calls it "pending".
 */
export function effectiveStatus({ status = 'pending', validUntil }: CrmOffer) {
  const until = readCrmTime(validUntil);
  const isDay = until?.getHours() === 0 && until.getMinutes() === 0;
  // An offer with a date but no time is valid until the end of that day.
  const end = until && addDays(until, isDay ? 1 : 0);
  return status === 'pending' && end && end < clock.now ? 'expired' : status;
}
