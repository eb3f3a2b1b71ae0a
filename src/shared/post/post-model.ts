import { AddressModel } from '#/shared/address/address-model';
import { Customer } from '#/shared/records/person';
import { flag01, integer, many, type Of, one, record, text } from '#/shared/records/record';
import { CategoryModel } from '#/shared/service/category-model';
import { Service } from '#/shared/service/service-model';

/** One more thing that providers should know. */
export const AdditionInstructions = record({
  id: text,
  details: text,
  postId: text,
  createdAt: text,
  updatedAt: text,
});
export type AdditionInstructions = Of<typeof AdditionInstructions>;

/** What a customer asks providers for. */
export const PostDetailsContent = record({
  id: text,
  serviceDescription: text,
  /** A time on the wall clock. */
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
  /** Made of it once an offer was taken. */
  booking: one(record({ id: text, readableId: text, bookingStatus: text, providerId: text })),

  // What only providers get.
  customer: one(Customer),
  /** With its unit. */
  distance: text,
});
export type PostDetailsContent = Of<typeof PostDetailsContent>;

/** What it is for, and of which kind that is. Of a service that was deleted since only the kind is left. */
export const namesOf = ({ service, subCategory }: PostDetailsContent) =>
  [service?.name, subCategory?.name].filter(Boolean);
