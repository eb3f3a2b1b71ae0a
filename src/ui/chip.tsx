/*
 * Draws a small rounded label whose form depends on the callbacks given. With `onClick` alone the
 * whole chip is one button, with `onRemove` it is a plain box with separate buttons inside, and
 * with neither it is static text. The tone reaches the styles through a CSS variable on the outer
 * element.
 */
import { X } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import type { CSSProperties, ReactNode } from 'react';

import { word } from './words';

interface ChipProps {
  children: string;
  tone?: 'neutral' | 'brand' | 'success' | 'danger' | 'info' | 'warning';
  icon?: ReactNode;
  /** Callback for a tap on the chip. If there is an "×" button, only the text reacts to taps. */
  onClick?: () => void;
  /**
   * Matters only when the whole chip is a button. If it is undefined, React leaves out
   * `aria-pressed`, so the chip isn't announced as a toggle.
   */
  chosen?: boolean;
  /** Adds an "×" button with this callback. */
  onRemove?: () => void;
}

/** Short text in a rounded box: a state, a filter, a keyword. */
export const Chip = observer(function Chip({
  children,
  tone = 'neutral',
  icon,
  onClick,
  chosen,
  onRemove,
}: ChipProps) {
  const shape = 'inline-flex max-w-full items-center gap-1.5 rounded-full font-medium';
  const look = `text-small ${shape} ${tone === 'neutral' ? 'bg-soft' : 'tinted'}`;
  // `brand` gives `var(--accent)`, while the other tones keep their name, so `danger` gives
  // `var(--danger)`.
  const style = { '--tint': `var(--${tone === 'brand' ? 'accent' : tone})` } as CSSProperties;
  // A button must not contain another button, so a chip with an "×" can't take this branch.
  if (onClick && !onRemove) {
    return (
      <button
        type="button"
        aria-pressed={chosen}
        style={style}
        onClick={onClick}
        className={`${shape} ${tone === 'neutral' ? 'border-line bg-card' : 'tinted border-transparent'} aria-pressed:bg-filled aria-pressed:text-on-primary min-h-11 border px-4 py-1.5 transition-colors aria-pressed:border-transparent`}
      >
        {icon}
        <span className="min-w-0">{children}</span>
      </button>
    );
  }
  return (
    <span style={style} className={`${look} ${onRemove ? 'ps-3.5' : 'px-2.5 py-0.5'}`}>
      {icon}
      {onClick ? (
        <button
          type="button"
          onClick={onClick}
          className="-my-1 -ms-3.5 -me-1.5 min-h-11 min-w-11 truncate rounded-full ps-3.5 pe-1.5 text-start"
        >
          {children}
        </button>
      ) : (
        <span className={onRemove ? 'truncate' : 'min-w-0'}>{children}</span>
      )}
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
