import { amount, integer, many, type Of, one, record, text } from '#/shared/records/record';

/** A package that providers can choose as their plan. */
export const SubscriptionPackage = record({
  id: text,
  name: text,
  description: text,
  price: amount,
  /** Duration in days. */
  duration: integer,
  featureList: many(text),
  featureLimit: one(record({ booking: text, category: text })),
});
export type SubscriptionPackage = Of<typeof SubscriptionPackage>;

/** A payment or refund for a plan. */
export const SubscriptionTransactionModel = record({
  id: text,
  /** Kind of transaction: "subscription_" followed by "purchase", "renew", "shift" or "refund". */
  trxType: text,
  debit: amount,
  credit: amount,
  createdAt: text,
  packageLog: one(record({ packageName: text, payment: one(record({ paymentMethod: text })) })),
});
export type SubscriptionTransactionModel = Of<typeof SubscriptionTransactionModel>;
