import { BookingDetailsContent } from '#/shared/booking/booking-model';
import { amount, integer, isObject, many, type Of, one, record } from '#/shared/records/record';

export const TopCards = record({
  totalBookings: integer,
  ongoingBookings: integer,
  completedBookings: integer,
  canceledBookings: integer,
});
export type TopCards = Of<typeof TopCards>;

const Sections = record({ topCards: one(TopCards), bookings: many(BookingDetailsContent) });
export type Dashboard = Of<typeof Sections>;

/** Reads the dashboard, which the server sends as a list with an object for each section. */
export function readDashboard(content: unknown): Dashboard | undefined {
  const sections = Array.isArray(content) ? content.filter(isObject) : [];
  const dashboard = Sections.fromJson(Object.assign({}, ...sections));
  return dashboard.topCards && dashboard;
}

/** Number of jobs in a period, and the difference from the period before in percent. */
export const BookingData = record({ totalBookings: integer, change: amount });
export type BookingData = Of<typeof BookingData>;

export const BookingStatisticsModel = record({
  thisWeek: one(BookingData),
  thisMonth: one(BookingData),
  thisYear: one(BookingData),
});
export type BookingStatisticsModel = Of<typeof BookingStatisticsModel>;
