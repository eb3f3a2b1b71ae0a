import { Eye, EyeOff } from 'lucide-react';
import {
  type InputHTMLAttributes,
  type ReactNode,
  type Ref,
  type TextareaHTMLAttributes,
  useId,
  useState,
} from 'react';

import { word } from '#/ui/words';

import { cleanInput, westernDigits } from './western-digits';

type Native = Omit<InputHTMLAttributes<HTMLInputElement>, 'value' | 'onChange' | 'prefix' | 'required'>;

export interface TextFieldProps extends Native {
  label: ReactNode;
  value: string;
  onChange: (value: string) => void;
  error?: string | undefined;
  /** Whether a star marks the field as required. */
  starred?: boolean;
  hint?: ReactNode;
  before?: ReactNode;
  after?: ReactNode;
  /** Number of text lines. More than one makes a text area. */
  rows?: number;
  hideLabel?: boolean;
  /**
   * Whether the user can make the password visible. `false` for a password that the device has remembered.
   */
  canShow?: boolean;
  field?: Ref<HTMLInputElement>;
}

/** A text input with its label above it and a hint or error below. */
export function TextField({
  label,
  value,
  onChange,
  error,
  starred = false,
  hint,
  before,
  after,
  rows = 1,
  hideLabel = false,
  canShow = true,
  type = 'text',
  className = '',
  field,
  ...rest
}: TextFieldProps) {
  const id = useId();
  const [visible, setVisible] = useState(false);
  const isPassword = type === 'password';
  // In a new password, Bengali digits become Western ones, since the user may sign in with another keyboard
  // later.
  const setsPassword = isPassword && rest.autoComplete === 'new-password';
  const shared = {
    id,
    value,
    'aria-invalid': Boolean(error),
    'aria-required': starred,
    'aria-describedby': error || hint ? `${id}-note` : undefined,
    className: 'text-input',
  };
  return (
    <div className={`flex w-full flex-col ${className}`}>
      <label htmlFor={id} className={hideLabel ? 'sr-only' : 'text-default mb-1.5 font-medium'}>
        {label}
        {starred && (
          // Hidden from screen readers, which read `aria-required` instead.
          <span aria-hidden className="text-danger">
            {' *'}
          </span>
        )}
      </label>
      <div
        className="text-box"
        data-invalid={Boolean(error) || undefined}
        data-disabled={rest.disabled || undefined}
      >
        {before}
        {rows > 1 ? (
          <textarea
            {...(rest as TextareaHTMLAttributes<HTMLTextAreaElement>)}
            {...shared}
            ref={field as Ref<HTMLTextAreaElement>}
            rows={rows}
            onChange={(event) => onChange(event.target.value)}
          />
        ) : (
          <input
            {...rest}
            {...shared}
            ref={field}
            type={isPassword && visible && canShow ? 'text' : type}
            {...(setsPassword && { onInput: (event) => cleanInput(event.currentTarget, westernDigits) })}
            onChange={(event) => onChange(event.target.value)}
          />
        )}
        {isPassword && canShow && (
          <button
            type="button"
            className="icon-button text-hint -me-2"
            aria-label={word(visible ? 'hide_password' : 'show_password')}
            onClick={() => setVisible(!visible)}
          >
            {visible ? <Eye size={20} /> : <EyeOff size={20} />}
          </button>
        )}
        {after}
      </div>
      {(error || hint) && (
        <p id={`${id}-note`} className={`text-small mt-1 ${error ? 'text-danger' : 'text-hint'}`}>
          {error ?? hint}
        </p>
      )}
    </div>
  );
}
