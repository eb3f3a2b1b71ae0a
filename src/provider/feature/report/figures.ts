import { sumOf } from '#/shared/money/poisha';

import type { EarningReport, Split, YearOfBusiness } from './report-models';

/** Returns how much the provider has paid for discounts. */
export const expenseOf = (split: Split = {}) =>
  sumOf(split.discountByProvider, split.couponDiscountByProvider, split.campaignDiscountByProvider);

/** Returns the totals of one year, or of several years together. */
export function figuresOf(years: readonly YearOfBusiness[]) {
  const earning = sumOf(...years.map((year) => year.providerEarning));
  const expense = sumOf(...years.map(expenseOf));
  const profit = sumOf(earning, -expense);
  return {
    earning,
    expense,
    profit,
    rate: earning === 0 ? 0 : (profit / earning) * 100,
    tax: sumOf(...years.map((year) => year.serviceTax)),
    normal: sumOf(...years.map((year) => year.discountByProvider)),
    coupon: sumOf(...years.map((year) => year.couponDiscountByProvider)),
    campaign: sumOf(...years.map((year) => year.campaignDiscountByProvider)),
  };
}

/** Returns the totals of an earning report from its chart, because the list may not be loaded to its end. */
export function earningFigures({ chartData = {} }: EarningReport = {}) {
  const earning = sumOf(...(chartData.totalEarning ?? []));
  const expense = sumOf(...(chartData.totalExpense ?? []));
  return { earning, expense, profit: sumOf(earning, -expense) };
}
