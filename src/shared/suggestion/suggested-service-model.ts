import { type Of, one, record, text } from '#/shared/records/record';
import { CategoryModel } from '#/shared/service/category-model';

/** A service that a user has suggested, with the answer of Morvane's staff. */
export const SuggestedService = record({
  id: text,
  categoryId: text,
  serviceName: text,
  serviceDescription: text,
  /** "pending", "denied", or another status that Morvane's staff have set. */
  status: text,
  adminFeedback: text,
  userId: text,
  createdAt: text,
  updatedAt: text,
  category: one(CategoryModel),
});
export type SuggestedService = Of<typeof SuggestedService>;
