import { User } from '#/shared/records/person';
import { amount, flag, type Of, one, record, text } from '#/shared/records/record';

/** What the provider has asked to be paid out, and what has become of it. */
export const WithdrawalRequest = record({
  id: text,
  amount,
  /** "pending", "approved", "denied" or "settled". */
  requestStatus: text,
  isPaid: flag,
  note: text,
  adminNote: text,
  createdAt: text,
  requestUpdater: one(User),
});
export type WithdrawalRequest = Of<typeof WithdrawalRequest>;
