import { Minus, Plus, Trash2 } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import type { MouseEvent, ReactNode } from 'react';

import { Spinner } from '#/ui/status/spinner';
import { digits } from '#/ui/texts';
import { word } from '#/ui/words';

interface StepperProps {
  /** Says what is counted, for a screen reader. */
  label: string;
  value: number;
  onChange: (value: number) => void;
  min?: number;
  max?: number;
  /** Takes the thing away: stands in place of the minus at the lowest number. */
  onRemove?: () => void;
  /** Shows that the new number is on its way. */
  busy?: boolean;
  disabled?: boolean;
  /** Shows only the plus at the lowest number, for lists in which most stay there. */
  folds?: boolean;
}

/** A number between a minus and a plus. */
export const Stepper = observer(function Stepper({
  label,
  value,
  onChange,
  min = 1,
  max = Infinity,
  onRemove,
  busy = false,
  disabled = busy,
  folds = false,
}: StepperProps) {
  const removes = onRemove && value <= min;
  const folded = folds && value <= min;
  const less = ({ currentTarget }: MouseEvent) => {
    onChange(value - 1);
    // The minus is about to go, and would take the focus with it.
    const plus = currentTarget.parentElement?.lastElementChild;
    if (folds && value - 1 <= min && plus instanceof HTMLElement) plus.focus();
  };
  return (
    <div
      role="group"
      aria-label={label}
      className="border-line bg-card inline-flex items-center rounded-full border"
    >
      {!folded && (
        <Step
          label={`${label}: ${word(removes ? 'remove' : 'less')}`}
          disabled={disabled || (value <= min && !onRemove)}
          onClick={removes ? onRemove : less}
        >
          {removes ? <Trash2 size={18} className="text-danger" /> : <Minus size={18} />}
        </Step>
      )}
      <output className={folded ? 'sr-only' : 'grid min-w-7 place-items-center font-medium tabular-nums'}>
        {busy ? <Spinner size={18} /> : digits(value)}
      </output>
      <Step
        label={`${label}: ${word('more')}`}
        disabled={disabled || value >= max}
        onClick={() => onChange(value + 1)}
      >
        <Plus size={18} />
      </Step>
    </div>
  );
});

interface StepProps {
  label: string;
  disabled: boolean;
  onClick: (event: MouseEvent) => void;
  children: ReactNode;
}

function Step({ label, disabled, onClick, children }: StepProps) {
  return (
    <button
      type="button"
      aria-label={label}
      // Not `disabled`: the key that was pressed would lose the focus with each number.
      aria-disabled={disabled || undefined}
      onClick={disabled ? undefined : onClick}
      className="icon-button text-brand size-11 aria-disabled:opacity-35"
    >
      {children}
    </button>
  );
}
