import { Minus, Plus, Trash2 } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import type { MouseEvent, ReactNode } from 'react';

import { Spinner } from '#/ui/status/spinner';
import { digits } from '#/ui/texts';
import { word } from '#/ui/words';

interface StepperProps {
  /** Name for screen readers: what is counted. */
  label: string;
  value: number;
  onChange: (value: number) => void;
  min?: number;
  max?: number;
  /** Removes the counted item. At the lowest number, the minus button becomes a bin that calls `onRemove`. */
  onRemove?: () => void;
  /** Whether the new number is being sent. */
  busy?: boolean;
  disabled?: boolean;
  /**
   * Whether the minus button and the number are hidden at the lowest number. For lists in which most items
   * aren't chosen.
   */
  folds?: boolean;
}

/** A number with a minus and a plus button. */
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
    // Moves the focus to the plus button when the minus button disappears, at the lowest number.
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
      // `aria-disabled` instead of `disabled`, or the pressed button would lose the focus at each change.
      aria-disabled={disabled || undefined}
      onClick={disabled ? undefined : onClick}
      className="icon-button text-brand size-11 aria-disabled:opacity-35"
    >
      {children}
    </button>
  );
}
