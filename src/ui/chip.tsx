import { X } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { word } from './words';

const tones = {
  neutral: 'bg-soft text-ink',
  brand: 'bg-accent/12 text-brand',
  success: 'bg-success/15 text-success',
  danger: 'bg-danger/12 text-danger',
  info: 'bg-info/12 text-info',
  warning: 'bg-warning/20 text-ink',
};

interface ChipProps {
  children: string;
  tone?: keyof typeof tones;
  icon?: ReactNode;
  /** Makes it a button. */
  onClick?: () => void;
  /** Whether the button is on, as in a filter. */
  chosen?: boolean;
  /** Adds a cross that takes it away. */
  onRemove?: () => void;
}

/** A short word in a rounded field: a state, a filter, a keyword. */
export const Chip = observer(function Chip({
  children,
  tone = 'neutral',
  icon,
  onClick,
  chosen,
  onRemove,
}: ChipProps) {
  const look = `text-small inline-flex max-w-full items-center gap-1.5 rounded-full font-medium ${tones[tone]}`;
  if (onClick) {
    return (
      <button
        type="button"
        aria-pressed={chosen}
        onClick={onClick}
        className={`${look} aria-pressed:bg-filled aria-pressed:text-on-primary min-h-11 px-4 py-1.5 transition-colors`}
      >
        {icon}
        <span className="min-w-0">{children}</span>
      </button>
    );
  }
  return (
    <span className={`${look} ${onRemove ? 'ps-3.5' : 'px-2.5 py-0.5'}`}>
      {icon}
      <span className="min-w-0">{children}</span>
      {onRemove && (
        <button
          type="button"
          aria-label={`${word('remove')}: ${children}`}
          onClick={onRemove}
          className="-my-1 grid size-11 place-items-center rounded-full"
        >
          <X size={16} />
        </button>
      )}
    </span>
  );
});
