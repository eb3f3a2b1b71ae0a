import { writeDate } from '#/shared/time/write';
import { dayText } from '#/ui/fields/date-field';
import { t, type TextKey } from '#/ui/texts';

import type { ReportOption } from './report-models';

/** Time ranges. The server works out their dates, except for `custom_date`, for which the user picks them. */
export const dateRanges = [
  'all_time',
  'this_week',
  'last_week',
  'last_15_days',
  'this_month',
  'last_month',
  'this_year',
  'last_year',
  'this_year_1st_quarter',
  'this_year_2nd_quarter',
  'this_year_3rd_quarter',
  'this_year_4th_quarter',
  'custom_date',
] as const satisfies readonly TextKey[];
export type DateRangeKey = (typeof dateRanges)[number];

export const reportedStatuses = ['accepted', 'ongoing', 'completed', 'canceled'] as const;
export type ReportedStatus = (typeof reportedStatuses)[number];

export interface ReportFilter {
  readonly zone?: ReportOption | undefined;
  readonly category?: ReportOption | undefined;
  readonly subCategory?: ReportOption | undefined;
  readonly status?: ReportedStatus | undefined;
  readonly dateRange?: DateRangeKey | undefined;
  /** First and last day, if the user has picked the dates. */
  readonly from?: Date | undefined;
  readonly to?: Date | undefined;
}

const day = (date: Date | undefined) => (date ? writeDate(date, 'yyyy-MM-d') : null);

/** Returns the filter as fields of a report's request. */
export const bodyOf = ({ dateRange = 'all_time', from, to, zone, category, subCategory }: ReportFilter) => ({
  date_range: dateRange,
  from: day(from),
  to: day(to),
  ...(zone?.id && { zone_ids: [zone.id] }),
  ...(category?.id && { category_ids: [category.id] }),
  ...(subCategory?.id && { sub_category_ids: [subCategory.id] }),
});

/**
 * Returns the active choices of a filter. `rest` is the filter that remains when the user removes a choice.
 */
export function partsOf(filter: ReportFilter) {
  const { zone, category, subCategory, status, dateRange, from, to } = filter;
  const days = [from, to].map((date) => (date ? dayText(date) : '…')).join(' – ');
  const isCustom = dateRange === 'custom_date' && (from || to);
  const time = isCustom ? days : dateRange && t(dateRange);
  // Each choice needs a key, because a category and a sub-category may have the same text.
  const parts: [key: keyof ReportFilter, string | undefined, ReportFilter][] = [
    ['zone', zone?.name, { ...filter, zone: undefined }],
    ['category', category?.name, { ...filter, category: undefined }],
    ['subCategory', subCategory?.name, { ...filter, subCategory: undefined }],
    ['status', status && t(status), { ...filter, status: undefined }],
    ['dateRange', time, { ...filter, dateRange: undefined, from: undefined, to: undefined }],
  ];
  return parts.flatMap(([key, text, rest]) => (text ? [{ key, text, rest }] : []));
}
