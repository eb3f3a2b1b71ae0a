import { ProviderData } from '#/shared/provider/provider-model';
import { amount, type Of, one, record, text } from '#/shared/records/record';

/** A provider's offer, with a price, for the work in a customer's job post. */
export const ProviderOfferData = record({
  id: text,
  postId: text,
  providerId: text,
  offeredPrice: amount,
  providerNote: text,
  status: text,
  provider: one(ProviderData),
});
export type ProviderOfferData = Of<typeof ProviderOfferData>;
