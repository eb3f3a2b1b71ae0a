import { flag, integer, type Of, one, record, text } from '#/shared/records/record';

import { campaignLink } from './discount-model';

export const category = {
  id: text,
  /** Name in the category's URL. The server makes it in Latin letters, as `name` is in Bengali. */
  slug: text,
  /** Id of the category that a sub-category belongs to. */
  parentId: text,
  name: text,
  image: text,
  imageFullPath: text,
  position: integer,
  /** Text that may contain HTML. */
  description: text,
  isActive: flag,
  createdAt: text,
  updatedAt: text,
  servicesCount: integer,
};

/** A category, or one of its sub-categories. */
export const CategoryModel = record(category);
export type CategoryModel = Of<typeof CategoryModel>;

/** Link between a discount campaign and one of its categories. */
export const CategoryTypesModel = record({ ...campaignLink, category: one(CategoryModel) });
export type CategoryTypesModel = Of<typeof CategoryTypesModel>;
