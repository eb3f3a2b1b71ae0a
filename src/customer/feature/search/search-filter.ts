import { amount, integer, many, type Of, oneOf, record, text } from '#/shared/records/record';
import type { TextKey } from '#/ui/texts';

export const sortByOptions = ['a_to_z', 'z_to_a', 'high_to_low', 'low_to_high'] as const;
export type SortBy = (typeof sortByOptions)[number];

/** Which list of services. */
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

/** How a search is narrowed and ordered. */
export interface SearchFilter {
  readonly sortBy?: SortBy | undefined;
  readonly sortByType: SortByType;
  readonly minPrice?: number | undefined;
  readonly maxPrice?: number | undefined;
  /** At least so many stars. */
  readonly rating?: number | undefined;
  readonly categoryIds: readonly string[];
}

/** What of it stands in the address of the results, beside the kind of list. */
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

/** What services cost here, from the cheapest to the dearest. */
export const PriceRange = record({ initialMinPrice: amount, initialMaxPrice: amount });
export type PriceRange = Of<typeof PriceRange>;

/** How many choices narrow a search: the price, the rating, and each kind of services. */
export function countFilters(filter: SearchFilter) {
  const { minPrice, maxPrice, rating, categoryIds } = filter;
  const hasPrice = minPrice !== undefined || maxPrice !== undefined;
  return Number(hasPrice) + Number(rating !== undefined) + categoryIds.length;
}
