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

export const ReviewReply = record({
  id: text,
  readableId: integer,
  userId: text,
  reply: text,
  createdAt: text,
  updatedAt: text,
});
export type ReviewReply = Of<typeof ReviewReply>;

const ReviewedBooking = record({
  id: text,
  readableId: text,
  isRepeated: flag,
  detail: many(record({ serviceId: text, variantKey: text })),
});

/** Customer's review of a service that was part of a booking. */
export const Review = record({
  id: text,
  readableId: integer,
  bookingId: text,
  serviceId: text,
  providerId: text,
  /** From 1 to 5 stars. */
  reviewRating: amount,
  reviewComment: text,
  bookingDate: text,
  isActive: flag01,
  createdAt: text,
  updatedAt: text,
  customer: one(Customer),
  reviewReply: one(ReviewReply),
  provider: one(ProviderData),
  /** Only providers get `booking` and `service`. */
  booking: one(ReviewedBooking),
  service: one(record({ id: text, name: text, thumbnailFullPath: text })),
});
export type Review = Of<typeof Review>;

const RatingGroupCount = record({ reviewRating: amount, total: integer });

/** Summary of all ratings of a service or a provider. */
export const Rating = record({
  ratingCount: integer,
  /** Number of ratings that have a comment. */
  reviewCount: integer,
  averageRating: amount,
  /** Number of ratings for each number of stars. The server leaves out zeros. */
  ratingGroupCount: many(RatingGroupCount),
});
export type Rating = Of<typeof Rating>;

/** Readers for the two parts of a response: one page of reviews, and the summary of all ratings. */
export const readReviews = under('reviews', pageOf(Review));
export const readRating = under('rating', Rating);
