/*
 * Shows ratings out of five, and lets the user give one. The two displays are single images to
 * screen readers: `inWords` makes their label, which stands in for the drawn stars and digits. The
 * field is a group of radio buttons hidden behind stars, and its choice lives in the caller.
 */
import { Star } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { type CSSProperties, useId } from 'react';

import { digits, t } from './texts';

const marks = [1, 2, 3, 4, 5];

function inWords(value: number, count: number | undefined) {
  // Rounds to one decimal, so 4.26 is read out as 4.3 and 4.04 as 4.
  const stars = t('stars_of_five', { stars: Math.round(value * 10) / 10 });
  return count === undefined ? stars : `${stars}, ${t('ratings_count', { count })}`;
}

interface RatingProps {
  /** Number of stars from 0 to 5, with decimals. */
  value: number;
  /** Number of people who have rated. */
  count?: number | undefined;
  size?: number;
  className?: string;
}

/** Rating as five stars. */
export const Rating = observer(function Rating({ value, count, size = 16, className = '' }: RatingProps) {
  // The filled part is a percentage of the row, 20 for each star: 4.5 gives 90%. A count of 0 is
  // still shown, as only undefined hides it.
  return (
    <span
      role="img"
      aria-label={inWords(value, count)}
      className={`inline-flex items-center gap-1.5 ${className}`}
    >
      <span
        className="stars"
        style={{ '--star': `${size}px`, '--filled-part': `${value * 20}%` } as CSSProperties}
      />
      {count !== undefined && <span className="text-hint text-small">({digits(count)})</span>}
    </span>
  );
});

/** Rating as one star with a number. */
export const RatingFigure = observer(function RatingFigure({
  value,
  count,
  decimals = 1,
  size = 14,
  className = '',
}: RatingProps & { decimals?: number }) {
  // `decimals` changes only the visible number. The label keeps at most one decimal, so with
  // `decimals` at 2 a value of 4.26 shows 4.26 but is read out as 4.3.
  return (
    <span role="img" aria-label={inWords(value, count)} className={`flex items-center gap-1 ${className}`}>
      <Star size={size} aria-hidden className="text-warning fill-current" />
      <b className="text-ink font-medium">{digits(value.toFixed(decimals))}</b>
      {count !== undefined && <span className="text-hint">({digits(count)})</span>}
    </span>
  );
});

interface RatingFieldProps {
  /** Name of what the user rates, for screen readers. */
  label: string;
  /** Number of stars, 0 until the user chooses. */
  value: number;
  onChange: (value: number) => void;
}

/** Field to give one to five stars. */
export const RatingField = observer(function RatingField({ label, value, onChange }: RatingFieldProps) {
  // The shared name makes the five inputs one radio group, and a unique one keeps several fields
  // on a page apart. A value of 3 fills three stars but checks only the third input; 0 checks
  // none.
  const name = useId();
  return (
    <fieldset className="flex justify-center">
      <legend className="sr-only">{label}</legend>
      {marks.map((mark) => (
        <label
          key={mark}
          className="has-focus-visible:outline-accent grid size-12 cursor-pointer place-items-center rounded-full has-focus-visible:outline-2"
        >
          <input
            type="radio"
            name={name}
            className="sr-only"
            aria-label={t('stars_of_five', { stars: mark })}
            checked={mark === value}
            onChange={() => onChange(mark)}
          />
          <Star
            size={36}
            aria-hidden
            strokeWidth={1.5}
            className={`transition-colors ${mark <= value ? 'text-warning fill-current' : 'text-hint/60'}`}
          />
        </label>
      ))}
    </fieldset>
  );
});
