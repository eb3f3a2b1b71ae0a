import { AccountInfo } from '#/provider/feature/profile/overview-model';
import { type PageOf, pageOf } from '#/shared/api/paged-list';
import { Customer, User } from '#/shared/records/person';
import {
  amount,
  flag,
  integer,
  many,
  type Of,
  one,
  type Reader,
  record,
  text,
  under,
} from '#/shared/records/record';

import { overviewSize } from './pv-report-repo';

/** A zone, category or sub-category in which the business has bookings. */
const Option = record({ id: text, name: text, parentId: text });
export type ReportOption = Of<typeof Option>;

/** Options for the filter of a report. */
const choices = { zones: many(Option), categories: many(Option), subCategories: many(Option) };
const ReportChoices = record(choices);
export type ReportChoices = Of<typeof ReportChoices>;

/**
 * Array with a number for each point of the timeline. An unreadable number becomes 0, to keep all positions.
 */
const figures: Reader<readonly number[]> = {
  read: (value) => (Array.isArray(value) ? value.map((item) => amount.read(item) ?? 0) : undefined),
  write: (values) => values,
};

/** How the money for a completed booking is divided between Morvane and the provider. */
const split = {
  id: text,
  discountByAdmin: amount,
  discountByProvider: amount,
  couponDiscountByAdmin: amount,
  couponDiscountByProvider: amount,
  campaignDiscountByAdmin: amount,
  campaignDiscountByProvider: amount,
  adminCommission: amount,
  providerEarning: amount,
};
const Split = record(split);
export type Split = Of<typeof Split>;

export const ReportedBooking = record({
  id: text,
  /** Id of the repeated booking, if this is one of its visits; otherwise missing. */
  bookingId: text,
  readableId: text,
  isPaid: flag,
  totalBookingAmount: amount,
  totalTaxAmount: amount,
  totalDiscountAmount: amount,
  totalCouponDiscountAmount: amount,
  totalCampaignDiscountAmount: amount,
  createdAt: text,
  customerInfo: one(Customer),
  bookingDetailsAmounts: one(Split),
});
export type ReportedBooking = Of<typeof ReportedBooking>;

/** The provider's costs for discounts on one booking. */
export const Expense = record({ ...split, booking: one(ReportedBooking) });
export type Expense = Of<typeof Expense>;

/** Totals of one year. */
export const YearOfBusiness = record({ ...split, serviceTax: amount, year: integer });
export type YearOfBusiness = Of<typeof YearOfBusiness>;

export const AccountMovement = record({
  id: text,
  trxType: text,
  debit: amount,
  credit: amount,
  balance: amount,
  /** Account that `balance` belongs to. Without it, `balance` belongs to `toUserAccount`. */
  fromUserAccount: text,
  toUserAccount: text,
  createdAt: text,
  toUser: one(User),
});
export type AccountMovement = Of<typeof AccountMovement>;

export const BookingReport = record({
  ...choices,
  bookingsCount: one(
    record({ totalBookings: integer, ongoing: integer, completed: integer, canceled: integer }),
  ),
  bookingAmount: one(
    record({
      totalBookingAmount: amount,
      totalPaidBookingAmount: amount,
      totalUnpaidBookingAmount: amount,
    }),
  ),
  chartData: one(
    record({ timeline: figures, bookingAmount: figures, taxAmount: figures, adminCommission: figures }),
  ),
});
export type BookingReport = Of<typeof BookingReport>;

export const TransactionReport = record({ zones: many(Option), accountInfo: one(AccountInfo) });
export type TransactionReport = Of<typeof TransactionReport>;

export const OverviewReport = record({
  ...choices,
  chartData: one(record({ timeline: figures, earnings: figures, expenses: figures })),
  /** Unit of the timeline: "year", "month" or "day". */
  deterministic: text,
});
export type OverviewReport = Of<typeof OverviewReport>;

export const EarningReport = record({
  ...choices,
  chartData: one(
    record({ timeline: figures, netProfit: figures, totalEarning: figures, totalExpense: figures }),
  ),
  deterministic: text,
});
export type EarningReport = Of<typeof EarningReport>;

export const ExpenseReport = record({
  ...choices,
  chartData: one(record({ timeline: figures, expenses: figures })),
  totalPromotionalCost: one(
    record({ totalExpense: amount, discount: amount, coupon: amount, campaign: amount }),
  ),
  deterministic: text,
});
export type ExpenseReport = Of<typeof ExpenseReport>;

/** A page of rows, with the totals and filter options from the same response. */
export interface ReportPage<Row, Report> extends PageOf<Row> {
  readonly report: Report;
}

/** Returns a function that reads a response with its rows under `key`. */
export function reportPage<Row, Report>(report: Reader<Report>, key: string, row: Reader<Row>) {
  const readRows = under(key, pageOf(row));
  return (content: unknown): ReportPage<Row, Report> | undefined => {
    const [page, rest] = [readRows(content), report.read(content)];
    return page && rest && { ...page, report: rest };
  };
}

/**
 * Reads a page of the overview. The response doesn't contain the number of pages: after a full page, there
 * may be another one.
 */
export function readOverview(
  content: unknown,
  page: number,
): ReportPage<YearOfBusiness, OverviewReport> | undefined {
  const [data, report] = [under('amounts', many(YearOfBusiness))(content), OverviewReport.read(content)];
  if (!data || !report) return undefined;
  const lastPage = data.length < overviewSize ? page : page + 1;
  return { data, report, currentPage: page, lastPage, total: (page - 1) * overviewSize + data.length };
}
