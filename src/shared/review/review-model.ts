import { pageOf } from '#/shared/api/paged-list';
import { ProviderData } from '#/shared/provider/provider-model';
import { Customer } from '#/shared/records/person';
import {
  amount,
  flag,
  flag01,
  integer,
  many,
  type Of,
  one,
  record,
  text,
  under,
} from '#/shared/records/record';

/** What the provider says to a review. */
export const ReviewReply = record({
  id: text,
  readableId: integer,
  userId: text,
  reply: text,
  createdAt: text,
  updatedAt: text,
});
export type ReviewReply = Of<typeof ReviewReply>;

/** The booking that a review is about. */
const ReviewedBooking = record({
  id: text,
  readableId: text,
  isRepeated: flag,
  detail: many(record({ serviceId: text, variantKey: text })),
});

/** What a customer says about a service of a booking. */
export const Review = record({
  id: text,
  readableId: integer,
  bookingId: text,
  serviceId: text,
  providerId: text,
  /** 1 to 5. */
  reviewRating: amount,
  reviewComment: text,
  bookingDate: text,
  isActive: flag01,
  createdAt: text,
  updatedAt: text,
  customer: one(Customer),
  reviewReply: one(ReviewReply),
  provider: one(ProviderData),
  /** These two are for the provider. */
  booking: one(ReviewedBooking),
  service: one(record({ id: text, name: text, thumbnailFullPath: text })),
});
export type Review = Of<typeof Review>;

const RatingGroupCount = record({ reviewRating: amount, total: integer });

/** All ratings of a service or a provider in a few figures. */
export const Rating = record({
  ratingCount: integer,
  /** Of those, how many say something. */
  reviewCount: integer,
  averageRating: amount,
  /** Only the numbers of stars that somebody gave. */
  ratingGroupCount: many(RatingGroupCount),
});
export type Rating = Of<typeof Rating>;

/** What an answer with reviews holds: a page of them, and the figures of all. */
export const readReviews = under('reviews', pageOf(Review));
export const readRating = under('rating', Rating);
