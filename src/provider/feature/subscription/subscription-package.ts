import { amount, integer, many, type Of, one, record, text } from '#/shared/records/record';

/** A package of the business's plans, as it is offered. */
export const SubscriptionPackage = record({
  id: text,
  name: text,
  description: text,
  price: amount,
  /** In days. */
  duration: integer,
  featureList: many(text),
  featureLimit: one(record({ booking: text, category: text })),
});
export type SubscriptionPackage = Of<typeof SubscriptionPackage>;

/** What a transaction of the plan was for, and how it was paid. */
export const SubscriptionTransactionModel = record({
  id: text,
  /** "subscription_" and "purchase", "renew", "shift" or "refund". */
  trxType: text,
  debit: amount,
  credit: amount,
  createdAt: text,
  packageLog: one(record({ packageName: text, payment: one(record({ paymentMethod: text })) })),
});
export type SubscriptionTransactionModel = Of<typeof SubscriptionTransactionModel>;
