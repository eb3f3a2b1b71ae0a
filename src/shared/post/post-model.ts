import { AddressModel } from '#/shared/address/address-model';
import { Customer } from '#/shared/records/person';
import { flag01, integer, many, type Of, one, record, text } from '#/shared/records/record';
import { CategoryModel } from '#/shared/service/category-model';
import { Service } from '#/shared/service/service-model';

export const AdditionInstructions = record({
  id: text,
  details: text,
  postId: text,
  createdAt: text,
  updatedAt: text,
});
export type AdditionInstructions = Of<typeof AdditionInstructions>;

/** A post: a customer's description of some work, for which all providers can make offers. */
export const PostDetailsContent = record({
  id: text,
  serviceDescription: text,
  /**
   * Time at which the work is wanted, in Dhaka's time. Read it with `readWallClock`: `readInstant` would take
   * it for UTC.
   */
  bookingSchedule: text,
  isBooked: flag01,
  bidsCount: integer,
  customerUserId: text,
  serviceId: text,
  categoryId: text,
  subCategoryId: text,
  serviceAddressId: text,
  bookingId: text,
  createdAt: text,
  updatedAt: text,
  additionInstructions: many(AdditionInstructions),
  service: one(Service),
  category: one(CategoryModel),
  subCategory: one(CategoryModel),
  serviceAddress: one(AddressModel),
  /** The booking that was created when the customer accepted an offer. */
  booking: one(record({ id: text, readableId: text, bookingStatus: text, providerId: text })),

  // The following fields are only sent to providers.
  customer: one(Customer),
  /** Distance with its unit, such as "2.4 km". */
  distance: text,
});
export type PostDetailsContent = Of<typeof PostDetailsContent>;

/** Returns the names of the service and its subcategory. If the service was deleted, only the subcategory is left. */
export const namesOf = ({ service, subCategory }: PostDetailsContent) =>
  [service?.name, subCategory?.name].filter(Boolean);
