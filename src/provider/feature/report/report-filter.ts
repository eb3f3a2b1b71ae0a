import { writeDate } from '#/shared/time/write';
import { dayText } from '#/ui/fields/date-field';
import { t, type TextKey } from '#/ui/texts';

import type { ReportOption } from './report-models';

/** The server knows what they mean today; only the last one goes by days that the provider picks. */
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

/** What a report is narrowed to. */
export interface ReportFilter {
  readonly zone?: ReportOption | undefined;
  readonly category?: ReportOption | undefined;
  readonly subCategory?: ReportOption | undefined;
  readonly status?: ReportedStatus | undefined;
  readonly dateRange?: DateRangeKey | undefined;
  /** The picked days. */
  readonly from?: Date | undefined;
  readonly to?: Date | undefined;
}

const day = (date: Date | undefined) => (date ? writeDate(date, 'yyyy-MM-d') : null);

/** What every report is asked with. */
export const bodyOf = ({ dateRange = 'all_time', from, to, zone, category, subCategory }: ReportFilter) => ({
  date_range: dateRange,
  from: day(from),
  to: day(to),
  ...(zone?.id && { zone_ids: [zone.id] }),
  ...(category?.id && { category_ids: [category.id] }),
  ...(subCategory?.id && { sub_category_ids: [subCategory.id] }),
});

/** What the filter consists of, as the provider reads it, and what is left without each. */
export function partsOf(filter: ReportFilter) {
  const { zone, category, subCategory, status, dateRange, from, to } = filter;
  const days = [from, to].map((date) => (date ? dayText(date) : '…')).join(' – ');
  const isCustom = dateRange === 'custom_date' && (from || to);
  const time = isCustom ? days : dateRange && t(dateRange);
  // A category and a sub-category may share their name: the text alone doesn't tell them apart.
  const parts: [key: keyof ReportFilter, string | undefined, ReportFilter][] = [
    ['zone', zone?.name, { ...filter, zone: undefined }],
    ['category', category?.name, { ...filter, category: undefined }],
    ['subCategory', subCategory?.name, { ...filter, subCategory: undefined }],
    ['status', status && t(status), { ...filter, status: undefined }],
    ['dateRange', time, { ...filter, dateRange: undefined, from: undefined, to: undefined }],
  ];
  return parts.flatMap(([key, text, rest]) => (text ? [{ key, text, rest }] : []));
}
