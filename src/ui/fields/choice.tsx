/*
 * Draws a group of radio buttons whose native inputs are hidden visually but still handle
 * keyboard, focus and grouping. The parent holds the value, and `look` changes only the layout and
 * the side on which the ring stands. Styles follow the state of the real input, so no state is
 * kept here.
 */
import { useId } from 'react';

import type { Option } from './option';

interface ChoiceProps<Value extends string | number> {
  /** Question that the options answer. */
  label: string;
  /**
   * If it is undefined or equals no option, nothing is checked.
   */
  value: Value | undefined;
  onChange: (value: Value) => void;
  options: readonly Option<Value>[];
  /** `cards` are large and have a frame, for important choices. */
  look?: 'list' | 'row' | 'cards';
  hideLabel?: boolean;
  starred?: boolean;
  error?: string | undefined;
  /**
   * Disables the whole group through the `fieldset`; a single option can also be disabled by its
   * own flag.
   */
  disabled?: boolean;
  className?: string;
}

const looks = {
  list: { group: 'flex flex-col', option: 'min-h-11 gap-3 py-1.5' },
  row: { group: 'flex flex-wrap gap-x-6', option: 'min-h-11 gap-2.5 py-1.5' },
  cards: {
    group: 'grid gap-2.5',
    option:
      'border-line bg-card hover:bg-hover has-checked:border-accent has-checked:ring-accent min-h-14 gap-3 rounded-xl border px-4 py-3 has-checked:ring-1',
  },
};

/** Radio buttons for a few options. */
export function Choice<Value extends string | number>({
  label,
  value,
  onChange,
  options,
  look = 'list',
  hideLabel = false,
  starred = false,
  error,
  disabled = false,
  className = '',
}: ChoiceProps<Value>) {
  // Shared by all inputs of this group, which makes the browser treat them as one choice. It has
  // to differ between groups, or checking an option in one would uncheck the other. The id of the
  // error text is derived from it too.
  const name = useId();
  return (
    <fieldset
      disabled={disabled}
      data-invalid={Boolean(error) || undefined}
      className={`min-w-0 ${className}`}
      aria-describedby={error && `${name}-error`}
    >
      <legend className={hideLabel ? 'sr-only' : 'text-default mb-1.5 font-medium wrap-anywhere'}>
        {label}
        {starred && <span className="text-danger"> *</span>}
      </legend>
      <div className={looks[look].group}>
        {options.map((option) => (
          <label
            key={option.value}
            className={`has-focus-visible:outline-accent flex cursor-pointer items-center has-focus-visible:outline-2 has-focus-visible:outline-offset-2 has-disabled:cursor-default has-disabled:opacity-50 ${looks[look].option}`}
          >
            <input
              type="radio"
              name={name}
              className="peer sr-only"
              checked={option.value === value}
              disabled={option.disabled}
              onChange={() => onChange(option.value)}
            />
            {look !== 'cards' && <Mark />}
            {option.icon}
            <span className="min-w-0 flex-1">
              {option.label}
              {option.note && <span className="text-hint text-small block">{option.note}</span>}
            </span>
            {look === 'cards' && <Mark />}
          </label>
        ))}
      </div>
      {error && (
        <p id={`${name}-error`} className="text-danger text-small mt-1">
          {error}
        </p>
      )}
    </fieldset>
  );
}

/**
 * Visible ring of a radio button, in place of the hidden `input`. It is filled while the button is checked.
 */
function Mark() {
  // Must be a later sibling of the `peer` input, or the checked style won't apply; both places
  // where it is drawn meet this. The dot is what the thicker border leaves open: in a box 20px
  // wide, 6px on each side leave 8px.
  return (
    <span
      aria-hidden
      className="mark border-edge peer-checked:border-brand size-5 shrink-0 rounded-full border-[1.5px] transition-[border-width] peer-checked:border-[6px]"
    />
  );
}
