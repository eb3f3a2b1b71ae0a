/*
 * Describes the fields of an advertisement in one table, and builds from it both the record used
 * at run time and the TypeScript type of the same name.
 */
import { ProviderData } from '#/shared/provider/provider-model';
import { flag01, integer, type Of, one, record, text } from '#/shared/records/record';

export const advertisementFields = {
  id: text,
  readableId: text,
  title: text,
  description: text,
  providerId: text,
  priority: integer,
  /** "video_promotion" or "profile_promotion". */
  type: text,
  isPaid: integer,
  startDate: text,
  endDate: text,
  status: text,
  createdAt: text,
  updatedAt: text,
  promotionalVideo: text,
  promotionalVideoFullPath: text,
  providerCoverImage: text,
  providerCoverImageFullPath: text,
  providerProfileImage: text,
  providerProfileImageFullPath: text,
  /** Whether the advertisement shows the number of reviews, and whether it shows the rating. */
  providerReview: flag01,
  providerRating: flag01,
};

/**
 * The provider is added here and not in the table, so `advertisementFields` alone describes an
 * advertisement without its nested provider.
 */
export const Advertisement = record({ ...advertisementFields, provider: one(ProviderData) });
export type Advertisement = Of<typeof Advertisement>;
