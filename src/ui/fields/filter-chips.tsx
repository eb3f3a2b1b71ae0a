import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { Chip } from '#/ui/chip';

import type { Option } from './option';

interface FilterChipsProps<Value extends string> {
  /** Says what they filter, for a screen reader. */
  label: string;
  options: readonly Pick<Option<Value>, 'value' | 'label' | 'icon'>[];
  value: Value;
  onChange: (value: Value) => void;
}

/** A row of chips above a list, of which one holds. It scrolls sideways. */
export const FilterChips = observer(function FilterChips<Value extends string>({
  label,
  options,
  value,
  onChange,
}: FilterChipsProps<Value>) {
  return (
    <div
      role="group"
      aria-label={label}
      className="no-scrollbar tablet:-mx-6 tablet:px-6 -mx-4 mb-3 flex gap-2 overflow-x-auto px-4 *:shrink-0"
    >
      {options.map((option) => (
        <Chip
          key={option.value}
          chosen={option.value === value}
          icon={option.icon}
          onClick={() => onChange(option.value)}
        >
          {option.label}
        </Chip>
      ))}
    </div>
  );
}) as <Value extends string>(props: FilterChipsProps<Value>) => ReactNode;
