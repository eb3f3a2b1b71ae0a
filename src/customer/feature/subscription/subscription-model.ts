import { amount, flag01, integer, many, type Of, one, record, text } from '#/shared/records/record';

/** Pro plan that customers can subscribe to. */
export const Plans = record({
  id: text,
  planName: text,
  /** "paid"; any other type is a free trial. */
  type: text,
  durationDays: integer,
  price: amount,
  isActive: flag01,
});
export type Plans = Of<typeof Plans>;

/** Benefits of a subscription, the same for all plans. */
export const Benefits = record({
  discount: one(record({ status: flag01, discount: amount })),
  coupon: one(record({ status: flag01 })),
  serviceFee: one(record({ status: flag01, type: text, label: text })),
});
export type Benefits = Of<typeof Benefits>;

export const SubscriptionModel = record({
  plans: many(Plans),
  benefits: one(Benefits),
  faqs: many(record({ id: text, question: text, answer: text })),
});
export type SubscriptionModel = Of<typeof SubscriptionModel>;
