/*
 * Edits a draft of the search's filter and hands it to the controller through apply, which also
 * closes the panel. The draft holds the whole filter, so the sorting passes through unchanged.
 * Clearing takes effect at once if the search itself has filters; otherwise it only resets the
 * draft and the panel stays open.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { CategoryChoice } from '#/customer/feature/filter/category-choice';
import { FilterPanel } from '#/customer/feature/filter/filter-panel';
import { RatingChoice } from '#/customer/feature/filter/rating-choice';
import { PriceConverter } from '#/shared/money/price-converter';
import { RangeSlider } from '#/ui/fields/range-slider';
import { useLayer } from '#/ui/layer';
import { t } from '#/ui/texts';

import type { AllSearchController } from './all-search-controller';
import { anyPrice, countFilters, type SearchFilter, unfiltered } from './search-filter';

/** Panel to filter a search. Changes take effect only when the customer applies them. */
export const ServiceFilterDialog = observer(function ServiceFilterDialog({
  search,
}: {
  search: AllSearchController;
}) {
  const layer = useLayer();
  const [draft, setDraft] = useState(search.filter);
  const change = (part: Partial<SearchFilter>) => setDraft({ ...draft, ...part });
  const apply = (filter: SearchFilter) => {
    layer.close();
    search.applyFilter(filter);
  };
  const { initialMinPrice: from = 0, initialMaxPrice: to = 0 } = search.priceRange;
  // Without limits in the draft, the slider covers the whole price range of the search. Its ends
  // are rounded outwards: 10.4 to 99.5 becomes 10 to 100. Choosing both ends then counts as any
  // price, because 10 <= 10.4 and 100 >= 99.5.
  const { minPrice = from, maxPrice = to } = draft;
  return (
    <FilterPanel
      apply={{ label: t('filter'), run: () => apply(draft) }}
      clear={
        countFilters(draft) > 0 && {
          label: t('clear_filter'),
          run: () =>
            countFilters(search.filter) > 0 ? apply({ ...search.filter, ...unfiltered }) : change(unfiltered),
        }
      }
    >
      <RangeSlider
        label={t('price')}
        from={Math.floor(from)}
        to={Math.ceil(to)}
        value={[minPrice, maxPrice]}
        onChange={(low, high) =>
          change(low <= from && high >= to ? anyPrice : { minPrice: low, maxPrice: high })
        }
        show={(price) => PriceConverter.convertPrice(price, { decimalPointCount: 0 })}
      />
      <RatingChoice value={draft.rating} onChange={(rating) => change({ rating })} />
      <CategoryChoice chosen={draft.categoryIds} onChange={(categoryIds) => change({ categoryIds })} />
    </FilterPanel>
  );
});
