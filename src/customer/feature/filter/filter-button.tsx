import { SlidersHorizontal } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { digits, t } from '#/ui/texts';

import { openFilter } from './open-filter';

interface FilterButtonProps {
  /** Number of filters in use. */
  count: number;
  panel: ReactNode;
}

/** Button that opens a filter panel, and shows how many filters are in use. */
export const FilterButton = observer(function FilterButton({ count, panel }: FilterButtonProps) {
  return (
    <button
      type="button"
      className="button button-outlined button-small"
      onClick={({ currentTarget }) => void openFilter(panel, t('filter_data'), currentTarget)}
    >
      <SlidersHorizontal size={18} />
      {t('filter_data')}
      {count > 0 && (
        <span className="bg-filled text-on-primary text-small grid size-6 place-items-center rounded-full">
          {digits(count)}
        </span>
      )}
    </button>
  );
});
