import type { ReactNode } from 'react';

import { Spinner } from './spinner';
import { word } from './words';

interface ButtonProps {
  children: ReactNode;
  onClick?: (() => unknown) | undefined;
  /** `filled` for the one main step of a screen. */
  look?: 'filled' | 'outlined' | 'soft' | 'plain' | 'danger';
  type?: 'button' | 'submit';
  disabled?: boolean;
  /** Shows that the step runs, and takes no further taps; a text says what runs. */
  busy?: boolean | string;
  icon?: ReactNode;
  wide?: boolean;
  small?: boolean;
  className?: string;
}

export function Button({
  children,
  onClick,
  look = 'filled',
  type = 'button',
  disabled = false,
  busy = false,
  icon,
  wide = false,
  small = false,
  className = '',
}: ButtonProps) {
  return (
    <button
      type={type}
      disabled={disabled}
      // Only said, not done: a button that is disabled while it runs loses the keyboard's place.
      aria-disabled={busy ? true : undefined}
      aria-busy={Boolean(busy)}
      onClick={busy ? (event) => event.preventDefault() : onClick}
      className={`button button-${look} ${small ? 'button-small' : ''} ${wide ? 'w-full' : ''} ${className}`}
    >
      {busy ? <Spinner size={18} className="text-current" /> : icon}
      <span className="min-w-0">{busy === true ? word('loading') : busy || children}</span>
    </button>
  );
}
