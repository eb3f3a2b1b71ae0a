import { sumOf } from '#/shared/money/poisha';

import type { EarningReport, Split, YearOfBusiness } from './report-models';

/** What the business gave away on a booking. */
export const expenseOf = (split: Split = {}) =>
  sumOf(split.discountByProvider, split.couponDiscountByProvider, split.campaignDiscountByProvider);

/** What one year has brought, or several together. */
export function figuresOf(years: readonly YearOfBusiness[]) {
  const earning = sumOf(...years.map((year) => year.providerEarning));
  const expense = sumOf(...years.map(expenseOf));
  const profit = sumOf(earning, -expense);
  return {
    earning,
    expense,
    profit,
    /** In percent of the earnings. */
    rate: earning === 0 ? 0 : (profit / earning) * 100,
    tax: sumOf(...years.map((year) => year.serviceTax)),
    normal: sumOf(...years.map((year) => year.discountByProvider)),
    coupon: sumOf(...years.map((year) => year.couponDiscountByProvider)),
    campaign: sumOf(...years.map((year) => year.campaignDiscountByProvider)),
  };
}

/** What all bookings of an earning report have brought, whichever pages are here. */
export function earningFigures({ chartData = {} }: EarningReport = {}) {
  const earning = sumOf(...(chartData.totalEarning ?? []));
  const expense = sumOf(...(chartData.totalExpense ?? []));
  return { earning, expense, profit: sumOf(earning, -expense) };
}
