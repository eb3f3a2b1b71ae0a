import { flag01, integer, many, type Of, one, record, text } from '#/shared/records/record';
import { category } from '#/shared/service/category-model';
import { Service } from '#/shared/service/service-model';

/** A sub-category of services, and whether the provider offers it. */
export const ServiceSubCategoryModel = record({
  ...category,
  isSubscribed: flag01,
  services: many(Service),
});
export type ServiceSubCategoryModel = Of<typeof ServiceSubCategoryModel>;

/** Subscription to a sub-category, which lets the provider offer its services. */
export const SubscriptionModelData = record({
  id: text,
  providerId: text,
  categoryId: text,
  subCategoryId: text,
  isSubscribed: flag01,
  servicesCount: integer,
  ongoingBookingCount: integer,
  completedBookingCount: integer,
  canceledBookingCount: integer,
  createdAt: text,
  updatedAt: text,
  subCategory: one(ServiceSubCategoryModel),
});
export type SubscriptionModelData = Of<typeof SubscriptionModelData>;

/** Returns the number of services that customers now find in a sub-category. */
export const offeredIn = ({ services, servicesCount = 0 }: ServiceSubCategoryModel) =>
  services ? services.filter(({ isActive }) => isActive).length : servicesCount;
