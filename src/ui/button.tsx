import { observer } from 'mobx-react-lite';
import { type ReactNode, useContext, useId } from 'react';

import { FormIsSent } from '#/ui/fields/form-is-sent';
import { uploading } from '#/ui/fields/uploading';
import { Spinner } from '#/ui/status/spinner';

import { digits } from './texts';
import { useRun } from './use-run';
import { word } from './words';

interface ButtonProps {
  children: ReactNode;
  /** Callback for a click. If it returns a promise, the button is busy until the promise settles. */
  onClick?: (() => unknown) | undefined;
  /** Style of the button. `filled` is for the main button of a screen. */
  look?: 'filled' | 'outlined' | 'soft' | 'plain' | 'danger';
  type?: 'button' | 'submit';
  disabled?: boolean;
  /** Shows the button as busy, and ignores clicks. A string replaces the label meanwhile. */
  busy?: boolean | string;
  icon?: ReactNode;
  /** Id of an element whose text screen readers add to the label, as in "Accept" + "Sofa cleaning". */
  about?: string | undefined;
  wide?: boolean;
  small?: boolean;
  className?: string;
}

export const Button = observer(function Button({
  children,
  onClick,
  look = 'filled',
  type = 'button',
  disabled = false,
  busy: isPart = false,
  icon,
  about,
  wide = false,
  small = false,
  className = '',
}: ButtonProps) {
  const id = useId();
  const [runs, run] = useRun();
  const isSent = useContext(FormIsSent) && type === 'submit';
  const busy = isPart || runs || isSent;
  return (
    <button
      type={type}
      id={about && id}
      aria-labelledby={about && `${id} ${about}`}
      disabled={disabled}
      // Not `disabled`, because a button loses the keyboard's focus when it gets disabled.
      aria-disabled={busy ? true : undefined}
      aria-busy={Boolean(busy)}
      onClick={busy ? (event) => event.preventDefault() : onClick && (() => run(onClick))}
      className={`button button-${look} ${small ? 'button-small' : ''} ${wide ? 'w-full' : ''} ${className}`}
    >
      {busy ? <Spinner size={18} className="text-current" /> : icon}
      <span className="min-w-0">{busy === true ? progress() : busy || children}</span>
    </button>
  );
});

function progress() {
  const { part } = uploading;
  return part === undefined ? word('loading') : `${word('sending')} ${digits(Math.floor(part * 100))}%`;
}
