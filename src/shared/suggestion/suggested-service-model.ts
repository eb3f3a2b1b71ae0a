import { type Of, one, record, text } from '#/shared/records/record';
import { CategoryModel } from '#/shared/service/category-model';

/** A service that somebody misses, and what the business says to that. */
export const SuggestedService = record({
  id: text,
  categoryId: text,
  serviceName: text,
  serviceDescription: text,
  /** "pending", "denied", or what else the business made of it. */
  status: text,
  adminFeedback: text,
  userId: text,
  createdAt: text,
  updatedAt: text,
  category: one(CategoryModel),
});
export type SuggestedService = Of<typeof SuggestedService>;
