/*
 * Collects the sort order and the list type in a draft and passes them to the search when applied.
 * The draft starts as the search's whole filter, so its other choices, such as price and rating,
 * are kept.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { FilterPanel } from '#/customer/feature/filter/filter-panel';
import { Chip } from '#/ui/chip';
import { Choice } from '#/ui/fields/choice';
import { useLayer } from '#/ui/layer';
import { t } from '#/ui/texts';

import type { AllSearchController } from './all-search-controller';
import { type SearchFilter, sortByOptions, sortByTypeOptions, unsorted } from './search-filter';

/**
 * The two fields are tested differently: sortBy is undefined when nothing is chosen, whereas
 * sortByType counts only if it differs from the value it has in unsorted.
 */
const isSorted = ({ sortBy, sortByType }: SearchFilter) =>
  sortBy !== undefined || sortByType !== unsorted.sortByType;

/**
 * Panel to sort a search, and to limit it to a list such as the popular services. Changes take effect only
 * when the customer applies them.
 */
export const ServiceSortDialog = observer(function ServiceSortDialog({
  search,
}: {
  search: AllSearchController;
}) {
  const layer = useLayer();
  const [draft, setDraft] = useState(search.filter);
  const apply = (filter: SearchFilter) => {
    layer.close();
    search.applyFilter(filter);
  };
  return (
    <FilterPanel
      apply={{ label: t('sort_by'), run: () => apply(draft) }}
      clear={
        isSorted(draft) && {
          label: t('clear_sorting'),
          // If the search itself is sorted, clearing applies at once and closes the panel. If only
          // the draft is, the draft is reset and the panel stays open.
          run: () =>
            isSorted(search.filter)
              ? apply({ ...search.filter, ...unsorted })
              : setDraft({ ...draft, ...unsorted }),
        }
      }
    >
      <div className="flex flex-wrap gap-2">
        {sortByOptions.map((option) => (
          <Chip
            key={option}
            chosen={option === draft.sortBy}
            onClick={() => setDraft({ ...draft, sortBy: option })}
          >
            {t(option)}
          </Chip>
        ))}
      </div>
      <Choice
        label={t('services')}
        value={draft.sortByType}
        onChange={(sortByType) => setDraft({ ...draft, sortByType })}
        options={sortByTypeOptions.map((option) => ({ value: option, label: t(option) }))}
      />
    </FilterPanel>
  );
});
