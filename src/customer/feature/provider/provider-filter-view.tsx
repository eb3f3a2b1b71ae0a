import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { CategoryChoice } from '#/customer/feature/filter/category-choice';
import { FilterPanel } from '#/customer/feature/filter/filter-panel';
import { RatingChoice } from '#/customer/feature/filter/rating-choice';
import { Chip } from '#/ui/chip';
import { useLayer } from '#/ui/layer';
import { t } from '#/ui/texts';

import type { ProviderFilter, ProviderList } from './provider-list';

const orders = { default: 'nearest', asc: 'a_to_z', desc: 'z_to_a', popular: 'popular' } as const;

interface ProviderFilterProps {
  list: ProviderList;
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
          run: () => (list.isFilteredApplied ? apply(list.unfiltered) : setDraft(list.unfiltered)),
        }
      }
    >
      <fieldset>
        <legend className="text-default mb-1.5 font-medium">{t('sort_by')}</legend>
        <div className="flex flex-wrap gap-2">
          {sortByList.map((order) => (
            <Chip key={order} chosen={order === draft.sortBy} onClick={() => change({ sortBy: order })}>
              {t(orders[order])}
            </Chip>
          ))}
        </div>
      </fieldset>
      {withAvailability && (
        <fieldset>
          <legend className="text-default mb-1.5 font-medium">{t('new_bookings')}</legend>
          <div className="flex flex-wrap gap-2">
            {[true, false].map((isAvailable) => (
              <Chip
                key={String(isAvailable)}
                chosen={draft.isAvailable === isAvailable}
                // If the selected chip is tapped again, remove the filter.
                onClick={() =>
                  change({ isAvailable: draft.isAvailable === isAvailable ? undefined : isAvailable })
                }
              >
                {t(isAvailable ? 'available' : 'unavailable')}
              </Chip>
            ))}
          </div>
        </fieldset>
      )}
      <RatingChoice value={draft.rating} onChange={(rating) => change({ rating })} />
      <CategoryChoice chosen={draft.categoryIds} onChange={(categoryIds) => change({ categoryIds })} />
    </FilterPanel>
  );
});
