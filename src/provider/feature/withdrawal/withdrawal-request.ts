import { User } from '#/shared/records/person';
import { amount, flag, type Of, one, record, text } from '#/shared/records/record';

/** A provider's request to be paid out, with its status. */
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
