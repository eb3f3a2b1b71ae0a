/*
 * Turns a list of options into a group of toggle chips, of which the one equal to `value` is
 * pressed. The parent keeps the value.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { Chip } from '#/ui/chip';

interface ChipChoiceProps<Value extends string | boolean> {
  label: string;
  hideLabel?: boolean;
  options: readonly { value: Value; label: string }[];
  /**
   * While this is undefined, no chip is pressed.
   */
  value: Value | undefined;
  /**
   * Also runs for a tap on the chip that is already chosen, with the same value, so a tap never
   * clears the choice.
   */
  onChange: (value: Value) => void;
}

/** Lets the user choose one of a few short options in a form or a filter. */
export const ChipChoice = observer(function ChipChoice<Value extends string | boolean>({
  label,
  hideLabel = false,
  options,
  value,
  onChange,
}: ChipChoiceProps<Value>) {
  return (
    <fieldset className="min-w-0">
      <legend className={hideLabel ? 'sr-only' : 'text-default mb-1.5 font-medium'}>{label}</legend>
      <div className="flex flex-wrap gap-2">
        {options.map((option) => (
          <Chip
            key={String(option.value)}
            chosen={option.value === value}
            onClick={() => onChange(option.value)}
          >
            {option.label}
          </Chip>
        ))}
      </div>
    </fieldset>
  );
}) as <Value extends string | boolean>(props: ChipChoiceProps<Value>) => ReactNode;
