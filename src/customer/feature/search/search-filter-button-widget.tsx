/*
 * Shows the buttons that sort and filter a search, and chips for what is in force. Both components
 * read the filter from the given controller and are drawn again when it is replaced. Removing a
 * chip goes through `applyFilter` or `clear`, which on a result page also rewrite the URL and load
 * the list again.
 */
import { ArrowUpDown } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { FilterButton } from '#/customer/feature/filter/filter-button';
import { openFilter } from '#/customer/feature/filter/open-filter';
import { Chip } from '#/ui/chip';
import { t } from '#/ui/texts';

import type { AllSearchController } from './all-search-controller';
import { countFilters, unsorted } from './search-filter';
import { ServiceFilterDialog } from './service-filter-dialog';
import { ServiceSortDialog } from './service-sort-dialog';

interface SearchProps {
  search: AllSearchController;
}

/**
 * The number on the filter button leaves out sorting. A price range, a rating and two categories
 * count as 1 + 1 + 2 = 4.
 */
export const SearchFilterButtonWidget = observer(function SearchFilterButtonWidget({ search }: SearchProps) {
  return (
    <div className="flex gap-2">
      <button
        type="button"
        className="button button-outlined button-small"
        onClick={({ currentTarget }) =>
          void openFilter(<ServiceSortDialog search={search} />, t('sort_by'), currentTarget)
        }
      >
        <ArrowUpDown size={18} />
        {t('sort_by')}
      </button>
      <FilterButton count={countFilters(search.filter)} panel={<ServiceFilterDialog search={search} />} />
    </div>
  );
});

/** Chips with the searched text and the sort order, each with a button to remove it. */
export const AlreadyFilteredWidget = observer(function AlreadyFilteredWidget({ search }: SearchProps) {
  const { filter, query } = search;
  const { sortBy, sortByType } = filter;
  // `applyFilter` replaces the whole filter, so the other values must be copied along. Removing
  // the sort order this way keeps the price limits and categories.
  const change = (part: Partial<typeof filter>) => search.applyFilter({ ...filter, ...part });
  // Price, rating and categories have no chips here, so a search narrowed only by them shows
  // nothing.
  if (!sortBy && sortByType === unsorted.sortByType && !query) return null;
  return (
    <div
      className="max-desktop:basis-full flex min-w-0 flex-wrap gap-2"
      aria-label={t('applied_filters')}
      role="group"
    >
      {sortBy && <Chip onRemove={() => change({ sortBy: undefined })}>{t(sortBy)}</Chip>}
      {sortByType !== unsorted.sortByType && (
        <Chip onRemove={() => change({ sortByType: unsorted.sortByType })}>{t(sortByType)}</Chip>
      )}
      {query && <Chip onRemove={() => search.clear()}>{query}</Chip>}
    </div>
  );
});
