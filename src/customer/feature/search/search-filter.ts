import { amount, integer, many, type Of, oneOf, record, text } from '#/shared/records/record';
import type { TextKey } from '#/ui/texts';

export const sortByOptions = ['a_to_z', 'z_to_a', 'high_to_low', 'low_to_high'] as const;
export type SortBy = (typeof sortByOptions)[number];

/** Lists of services to search in. The server calls this choice `sort_by_type`. */
export const sortByTypeOptions = [
  'default',
  'top_rated',
  'most_loved',
  'trending',
  'popular',
  'newest',
  'recommended',
] as const satisfies readonly TextKey[];
export type SortByType = (typeof sortByTypeOptions)[number];

export const sortByTypeOf = (word = ''): SortByType =>
  sortByTypeOptions.find((option) => option === word) ?? 'default';

export interface SearchFilter {
  readonly sortBy?: SortBy | undefined;
  readonly sortByType: SortByType;
  readonly minPrice?: number | undefined;
  readonly maxPrice?: number | undefined;
  /** Lowest number of stars. */
  readonly rating?: number | undefined;
  readonly categoryIds: readonly string[];
}

/** Filters and sort order that the URL of a result page contains. */
export const KeptFilter = record({
  sortBy: oneOf(...sortByOptions),
  minPrice: amount,
  maxPrice: amount,
  rating: integer,
  categoryIds: many(text),
});
export type KeptFilter = Of<typeof KeptFilter>;

export const anyPrice = { minPrice: undefined, maxPrice: undefined };
export const unfiltered = { ...anyPrice, rating: undefined, categoryIds: [] };
export const unsorted = { sortBy: undefined, sortByType: 'default' } as const;

/** Lowest and highest price of the services in the customer's zone. */
export const PriceRange = record({ initialMinPrice: amount, initialMaxPrice: amount });
export type PriceRange = Of<typeof PriceRange>;

/** Counts the filters in use: the price, the rating, and each category. */
export function countFilters(filter: SearchFilter) {
  const { minPrice, maxPrice, rating, categoryIds } = filter;
  const hasPrice = minPrice !== undefined || maxPrice !== undefined;
  return Number(hasPrice) + Number(rating !== undefined) + categoryIds.length;
}
