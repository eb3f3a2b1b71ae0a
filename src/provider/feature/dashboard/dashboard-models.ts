/*
 * Describes the sections of the dashboard as records and turns the server's answers into typed
 * values. Both readers first merge the content into one object, then pick either the sections or
 * the monthly totals from it. The controller passes these readers along with its requests.
 */
import { SubscriptionModelData } from '#/provider/feature/catalogue/catalogue-models';
import { BookingDetailsContent } from '#/shared/booking/booking-model';
import { PostDetailsContent } from '#/shared/post/post-model';
import { User } from '#/shared/records/person';
import { amount, integer, isObject, many, type Of, one, record, text } from '#/shared/records/record';

export const TopCards = record({
  totalEarning: amount,
  totalSubscribedServices: integer,
  totalServiceMan: integer,
  totalBookingServed: integer,
});
export type TopCards = Of<typeof TopCards>;

export const DashboardServicemanModel = record({
  id: text,
  providerId: text,
  userId: text,
  createdAt: text,
  updatedAt: text,
  deletedAt: text,
  user: one(User),
  bookingsCount: one(record({ ongoing: integer, completed: integer, canceled: integer })),
});
export type DashboardServicemanModel = Of<typeof DashboardServicemanModel>;

const Sections = record({
  topCards: one(TopCards),
  bookings: many(BookingDetailsContent),
  subscriptions: many(SubscriptionModelData),
  servicemanList: many(DashboardServicemanModel),
  customizedPosts: many(PostDetailsContent),
  additionalCounts: one(record({ pendingBookingCount: integer })),
});
export type Dashboard = Of<typeof Sections>;

/**
 * Merges the sections of the response into one object. The server sends an array with an object for each
 * section.
 */
const joined = (content: unknown) =>
  Array.isArray(content) ? Object.assign({}, ...content.filter(isObject)) : undefined;

/**
 * The top cards decide whether an answer counts as a dashboard: without them the result is
 * undefined, even if other sections have arrived. Servicemen with a missing or inactive user are
 * dropped here, so the components needn't check again.
 */
export function readDashboard(content: unknown): Dashboard | undefined {
  const { servicemanList, ...dashboard } = Sections.read(joined(content)) ?? {};
  if (!dashboard.topCards) return undefined;
  return { ...dashboard, servicemanList: servicemanList?.filter(({ user }) => user?.isActive) };
}

/**
 * Months count from 1 here, while those of a JavaScript Date count from 0: November is 11 in this
 * record and 10 in a Date.
 */
const Month = record({ year: integer, month: integer, total: amount });

/** Reads the earnings by month. The response leaves out months without earnings. */
export const readMonths = (content: unknown) =>
  many(Month).read((joined(content) as { booking_stats?: unknown } | undefined)?.booking_stats);
