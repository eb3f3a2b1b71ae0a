import { amount, type Of, record, text } from '#/shared/records/record';

/** Movement of money or points. */
export const TransactionData = record({
  id: text,
  trxType: text,
  debit: amount,
  credit: amount,
  balance: amount,
  /** Account that the money went to, such as "balance_pending" for money that is still on its way. */
  toUserAccount: text,
  createdAt: text,
  updatedAt: text,
});
export type TransactionData = Of<typeof TransactionData>;

/** Returns by how much the balance has changed; negative if money was taken out. */
export const changeOf = ({ debit = 0, credit = 0 }: TransactionData) => (debit ? -debit : credit);
