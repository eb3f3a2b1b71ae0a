/*
 * Lets the customer put together a provider filter before it reaches the list. The fields edit a
 * draft that starts as the list's current filter, and `apply` closes the panel and hands a filter
 * to the list. The caller decides which sort orders are offered and whether availability is, so
 * one panel can serve different lists.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { CategoryChoice } from '#/customer/feature/filter/category-choice';
import { FilterPanel } from '#/customer/feature/filter/filter-panel';
import { RatingChoice } from '#/customer/feature/filter/rating-choice';
import { ChipChoice } from '#/ui/fields/chip-choice';
import { useLayer } from '#/ui/layer';
import { t } from '#/ui/texts';

import type { ProviderFilter, ProviderList } from './provider-list';

/**
 * Text keys for the sort orders. 'default' is labelled as nearest, which matches how
 * NearbyProviderController orders its items.
 */
const orders = { default: 'nearest', asc: 'a_to_z', desc: 'z_to_a', popular: 'popular' } as const;

interface ProviderFilterProps {
  list: ProviderList;
  /**
   * Shown as chips in the order given here.
   */
  sortByList: readonly ProviderFilter['sortBy'][];
  /** Whether to offer a filter for providers who take bookings now. */
  withAvailability?: boolean;
}

/** Panel to filter and sort providers. Changes take effect only when the customer applies them. */
export const ProviderFilterView = observer(function ProviderFilterView({
  list,
  sortByList,
  withAvailability = false,
}: ProviderFilterProps) {
  const layer = useLayer();
  const [draft, setDraft] = useState(list.filter);
  // Builds a new object each time, so `list.filter` stays as it was if the panel is closed without
  // applying.
  const change = (part: Partial<ProviderFilter>) => setDraft({ ...draft, ...part });
  const apply = (filter: ProviderFilter) => {
    layer.close();
    list.applyFilter(filter);
  };
  return (
    <FilterPanel
      apply={{ label: t('filter'), run: () => apply(draft) }}
      clear={
        list.countChoices(draft) > 0 && {
          label: t('clear_filter'),
          // If the list is filtered already, clearing takes effect at once and closes the panel.
          // If the choices exist in the draft alone, such as a rating just tapped, the draft is
          // reset and the panel stays open.
          run: () => (list.isFilteredApplied ? apply(list.unfiltered) : setDraft(list.unfiltered)),
        }
      }
    >
      <ChipChoice
        label={t('sort_by')}
        options={sortByList.map((order) => ({ value: order, label: t(orders[order]) }))}
        value={draft.sortBy}
        onChange={(sortBy) => change({ sortBy })}
      />
      {withAvailability && (
        <ChipChoice
          label={t('new_bookings')}
          options={[true, false].map((value) => ({ value, label: t(value ? 'available' : 'unavailable') }))}
          value={draft.isAvailable}
          // If the selected chip is tapped again, remove the filter.
          onChange={(value) => change({ isAvailable: value === draft.isAvailable ? undefined : value })}
        />
      )}
      <RatingChoice value={draft.rating} onChange={(rating) => change({ rating })} />
      <CategoryChoice chosen={draft.categoryIds} onChange={(categoryIds) => change({ categoryIds })} />
    </FilterPanel>
  );
});
