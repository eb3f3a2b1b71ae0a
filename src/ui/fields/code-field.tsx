import { type Ref, useId, useState } from 'react';

import { cleanInput, westernDigits } from './western-digits';

interface CodeFieldProps {
  label: string;
  value: string;
  onChange: (code: string) => void;
  length?: number;
  error?: string | undefined;
  disabled?: boolean;
  autoFocus?: boolean;
  field?: Ref<HTMLInputElement>;
}

/**
 * Field for a one-time code, with a box for each digit. Phones can autofill the code from the text message.
 */
export function CodeField({
  label,
  value,
  onChange,
  length = 6,
  error,
  disabled = false,
  autoFocus = false,
  field,
}: CodeFieldProps) {
  const id = useId();
  /**
   * Returns the code from a typed or pasted text. Digits after a full code start a new one if the old code
   * was wrong, or if they are a full code themselves.
   */
  const digitsOf = (text: string) => {
    const digits = westernDigits(text).replace(/\D/g, '');
    const added = value.length === length && digits.startsWith(value) ? digits.slice(length) : '';
    return (added && (error || added.length >= length) ? added : digits).slice(0, length);
  };
  const [focused, setFocused] = useState(false);
  const current = Math.min(value.length, length - 1);
  return (
    <div className="mx-auto w-full max-w-96">
      <label htmlFor={id} className="sr-only">
        {label}
      </label>
      <div className={`relative ${error ? 'shake' : ''}`}>
        <div aria-hidden className="flex justify-center gap-2">
          {Array.from({ length }, (_, place) => (
            <span
              // oxlint-disable-next-line react/no-array-index-key
              key={place}
              data-invalid={Boolean(error) || undefined}
              data-current={(focused && place === current) || undefined}
              className="border-edge bg-card text-over-large data-current:border-accent data-current:ring-accent data-invalid:border-danger data-invalid:ring-danger grid h-14 min-w-0 flex-1 place-items-center rounded-xl border leading-none font-medium tabular-nums data-current:ring-1"
            >
              {value[place] ?? (focused && place === current && <span className="caret" />)}
            </span>
          ))}
        </div>
        {/* One transparent `input` covers all boxes, so that pasting, deleting and the keyboard's suggestions
            work as usual. */}
        <input
          id={id}
          ref={field}
          className="absolute inset-0 w-full cursor-text rounded-xl text-[16px] tracking-[2em] text-transparent caret-transparent opacity-0 outline-none"
          inputMode="numeric"
          autoComplete="one-time-code"
          enterKeyHint="done"
          aria-invalid={Boolean(error)}
          aria-describedby={error && `${id}-error`}
          disabled={disabled}
          // The field may take the focus, since this page asks for nothing else.
          // oxlint-disable-next-line jsx-a11y/no-autofocus
          autoFocus={autoFocus}
          value={value}
          onFocus={() => setFocused(true)}
          onBlur={() => setFocused(false)}
          // Keeps the caret at the end of the code, since the boxes can show it only there.
          onSelect={({ currentTarget: { value: text }, currentTarget }) =>
            currentTarget.setSelectionRange(text.length, text.length)
          }
          onInput={(event) => cleanInput(event.currentTarget, digitsOf)}
          onChange={({ target }) => onChange(target.value)}
        />
      </div>
      {error && (
        <p id={`${id}-error`} role="alert" className="text-danger text-small mt-2 text-center">
          {error}
        </p>
      )}
    </div>
  );
}
