import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { Chip } from '#/ui/chip';

import type { Option } from './option';

interface FilterChipsProps<Value extends string> {
  /** Name for screen readers: what the chips filter. */
  label: string;
  options: readonly Pick<Option<Value>, 'value' | 'label' | 'icon'>[];
  value: Value;
  onChange: (value: Value) => void;
}

/** Row of filter chips above a list, with one of them chosen. It scrolls sideways. */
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
