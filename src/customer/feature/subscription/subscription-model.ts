import { amount, flag01, integer, many, type Of, one, record, text } from '#/shared/records/record';

/** A membership that customers can take. */
export const Plans = record({
  id: text,
  planName: text,
  /** "paid"; any other is free to try. */
  type: text,
  durationDays: integer,
  price: amount,
  isActive: flag01,
});
export type Plans = Of<typeof Plans>;

/** What all plans give. */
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
