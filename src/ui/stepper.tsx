/*
 * Shows a number that the parent component holds, and reports each wish to change it. A press
 * passes the new number to `onChange`, and the display only follows when the parent hands back a
 * new `value`. At the lowest number the left button either turns into a bin or is disabled.
 */
import { Minus, Plus, Trash2 } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { Spinner } from './spinner';
import { digits } from './texts';
import { word } from './words';

interface StepperProps {
  /** Says what is counted, for a screen reader. */
  label: string;
  value: number;
  /**
   * Gets the new number, not the difference: plus at 3 calls it with 4.
   */
  onChange: (value: number) => void;
  min?: number;
  /**
   * Can itself be reached: with 5, plus is disabled from 5 on.
   */
  max?: number;
  /** Takes the thing away: stands in place of the minus at the lowest number. */
  onRemove?: () => void;
  /**
   * Disables both buttons and puts a spinner in place of the number.
   */
  busy?: boolean;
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
}: StepperProps) {
  // With `min` 1 and `onRemove`, 2 still shows a minus and 1 shows the bin.
  const removes = onRemove && value <= min;
  return (
    <div
      role="group"
      aria-label={label}
      className="border-line bg-card inline-flex items-center rounded-full border"
    >
      <Step
        label={`${label}: ${word(removes ? 'remove' : 'less')}`}
        disabled={busy || (value <= min && !onRemove)}
        onClick={removes ? onRemove : () => onChange(value - 1)}
      >
        {removes ? <Trash2 size={18} className="text-danger" /> : <Minus size={18} />}
      </Step>
      <output className="grid min-w-7 place-items-center font-medium tabular-nums">
        {busy ? <Spinner size={18} /> : digits(value)}
      </output>
      <Step
        label={`${label}: ${word('more')}`}
        disabled={busy || value >= max}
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
  onClick: () => void;
  children: ReactNode;
}

function Step({ label, disabled, onClick, children }: StepProps) {
  return (
    <button
      type="button"
      aria-label={label}
      disabled={disabled}
      onClick={onClick}
      className="icon-button text-brand size-11 disabled:opacity-35"
    >
      {children}
    </button>
  );
}
