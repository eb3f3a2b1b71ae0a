import {
  amount,
  as,
  flag01,
  integer,
  many,
  type Of,
  one,
  readOnly,
  record,
  text,
} from '#/shared/records/record';
import { whenAsked } from '#/shared/records/when-asked';
import { Review } from '#/shared/review/review-model';

import { campaignLink, ServiceDiscount } from './discount-model';

/** Category of a service, with the discounts that also apply to the service. */
export const ServiceCategory = record({
  id: text,
  parentId: text,
  name: text,
  image: text,
  position: integer,
  description: text,
  isActive: flag01,
  createdAt: text,
  updatedAt: text,
  categoryDiscount: many(ServiceDiscount),
  campaignDiscount: many(ServiceDiscount),
});
export type ServiceCategory = Of<typeof ServiceCategory>;

export const ZoneWiseVariations = record({ variantKey: text, variantName: text, price: amount });
export type ZoneWiseVariations = Of<typeof ZoneWiseVariations>;

/** The prices of a service in the customer's zone. */
export const VariationsAppFormat = record({
  zoneId: text,
  defaultPrice: amount,
  zoneWiseVariations: many(ZoneWiseVariations),
});
export type VariationsAppFormat = Of<typeof VariationsAppFormat>;

/** Price of one variation in one zone. */
export const Variations = record({
  id: integer,
  variant: text,
  variantKey: text,
  serviceId: text,
  zoneId: text,
  price: amount,
  createdAt: text,
  updatedAt: text,
});
export type Variations = Of<typeof Variations>;

export const Faqs = record({
  id: text,
  question: text,
  answer: text,
  serviceId: text,
  isActive: flag01,
  createdAt: text,
  updatedAt: text,
});
export type Faqs = Of<typeof Faqs>;

export const Service = record({
  id: text,
  /** Name in the service's URL. */
  slug: text,
  name: text,
  shortDescription: text,
  /** Description as HTML. */
  description: text,
  coverImage: text,
  coverImageFullPath: text,
  thumbnail: text,
  thumbnailFullPath: text,
  categoryId: text,
  subCategoryId: text,
  /** VAT in percent. */
  tax: amount,
  /** Lowest price that providers may offer for this service when they answer a customer's job post. */
  minBiddingPrice: amount,
  orderCount: integer,
  isActive: flag01,
  isFavorite: flag01,
  favoriteAsOf: readOnly(as('is_favorite', whenAsked)),
  ratingCount: integer,
  avgRating: amount,
  createdAt: text,
  updatedAt: text,
  variationsAppFormat: one(VariationsAppFormat),
  variations: many(Variations),
  reviews: many(Review),
  category: one(ServiceCategory),
  faqs: many(Faqs),
  serviceDiscount: many(ServiceDiscount),
  campaignDiscount: many(ServiceDiscount),
});
export type Service = Of<typeof Service>;

/** A service that takes part in a campaign. */
export const ServiceTypesModel = record({ ...campaignLink, service: one(Service) });
export type ServiceTypesModel = Of<typeof ServiceTypesModel>;

/** Returns the prices of a service in one zone. The server sends the prices of all zones. */
export function variationsIn({ variations = [] }: Service, zoneId: string | undefined) {
  const own = variations.filter((variation) => variation.zoneId === zoneId);
  return own.length > 0 ? own : variations;
}
