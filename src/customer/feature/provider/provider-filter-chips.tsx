/*
 * Draws a row of chips that change a provider list as soon as they are tapped. Rating and category
 * go through `change` into the list's own filter, while the nearest-first choice belongs to the
 * parent and is merely reported to it. The category chips come from the CategoryController in the
 * registry, which is asked to load when the row is mounted.
 */
import { Navigation, Star } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { CategoryController } from '#/customer/feature/category/category-controller';
import { Chip } from '#/ui/chip';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import type { ProviderFilter, ProviderList } from './provider-list';

interface FilterChipsProps {
  list: ProviderList;
  nearest: boolean;
  onNearestChanged: (nearest: boolean) => void;
}

/**
 * A rating of 5 set elsewhere lights the chip too, and a tap then removes the rating instead of
 * lowering it to 4.
 */
const topRated = 4;

/** Chips for the filters that most customers want. */
export const MvProviderFilterChips = observer(function MvProviderFilterChips({
  list,
  nearest,
  onNearestChanged,
}: FilterChipsProps) {
  const categories = find(CategoryController);
  useEffect(() => void categories.getCategoryList(), [categories]);
  const { filter } = list;
  const { rating = 0, categoryIds } = filter;
  // Starts from the current filter, so a chip keeps the sort order and the other choices that it
  // doesn't name.
  const change = (part: Partial<ProviderFilter>) => list.applyFilter({ ...filter, ...part });
  return (
    <div className="no-scrollbar tablet:mx-0 tablet:flex-wrap tablet:px-0 -mx-4 mb-3 flex gap-2 overflow-x-auto px-4 *:shrink-0">
      <Chip
        chosen={rating < topRated && !nearest && categoryIds.length === 0}
        onClick={() => {
          // Needs a call of its own, as `nearest` isn't part of the filter that `change` resets.
          onNearestChanged(false);
          change({ rating: undefined, categoryIds: [] });
        }}
      >
        {t('mv_provider_filter_all')}
      </Chip>
      <Chip
        icon={<Star size={15} aria-hidden />}
        chosen={rating >= topRated}
        onClick={() => change({ rating: rating >= topRated ? undefined : topRated })}
      >
        {t('mv_provider_filter_top_rated')}
      </Chip>
      <Chip
        icon={<Navigation size={15} aria-hidden />}
        chosen={nearest}
        onClick={() => onNearestChanged(!nearest)}
      >
        {t('mv_provider_filter_nearest')}
      </Chip>
      {categories.categoryList.value?.map(({ id = '', name = '' }) => {
        // These chips set one category at most: a tap replaces the whole choice and a second tap
        // empties it. If two categories are set, neither chip is lit.
        const chosen = categoryIds.length === 1 && categoryIds[0] === id;
        return (
          <Chip key={id} chosen={chosen} onClick={() => change({ categoryIds: chosen ? [] : [id] })}>
            {name}
          </Chip>
        );
      })}
    </div>
  );
});
