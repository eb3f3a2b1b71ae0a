import { ProviderData } from '#/shared/provider/provider-model';
import { flag01, integer, type Of, one, record, text } from '#/shared/records/record';

/** What customers and the provider itself see of an advertisement. */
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
  /** Whether the number of reviews shows, and the rating. */
  providerReview: flag01,
  providerRating: flag01,
};

/** What a provider tells customers about itself, with pictures or a video. */
export const Advertisement = record({ ...advertisementFields, provider: one(ProviderData) });
export type Advertisement = Of<typeof Advertisement>;
