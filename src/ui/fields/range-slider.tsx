import './range-slider.css';
import { observer } from 'mobx-react-lite';
import type { CSSProperties, MouseEvent } from 'react';

import { word } from '#/ui/words';

interface RangeSliderProps {
  label: string;
  from: number;
  to: number;
  value: readonly [low: number, high: number];
  onChange: (low: number, high: number) => void;
  /** Returns the text for a value, such as a price. */
  show: (value: number) => string;
}

/** Slider with two handles to choose a part of a range. Renders nothing if the range is empty. */
export const RangeSlider = observer(function RangeSlider({
  label,
  from,
  to,
  value,
  onChange,
  show,
}: RangeSliderProps) {
  if (!(to > from)) return null;
  const within = (wanted: number, least = from, most = to) => Math.min(Math.max(wanted, least), most);
  const low = within(value[0]);
  const high = within(value[1], low);
  const partOf = (value: number) => (value - from) / (to - from);

  /** Handles a tap on the line between or beside the handles: moves the nearer handle there. */
  const jump = ({ clientX, currentTarget, target }: MouseEvent<HTMLElement>) => {
    if (target !== currentTarget) return;
    const { left, width } = currentTarget.getBoundingClientRect();
    const wanted = within(Math.round(from + ((clientX - left - 22) / (width - 44)) * (to - from)));
    if (Math.abs(wanted - low) < Math.abs(wanted - high)) onChange(wanted, high);
    else onChange(low, wanted);
  };

  const texts =
    partOf(high) - partOf(low) > 0.35
      ? [low, high].map((value) => ({ at: partOf(value), text: show(value) }))
      : [{ at: (partOf(low) + partOf(high)) / 2, text: `${show(low)} – ${show(high)}` }];
  return (
    <fieldset>
      <legend className="font-medium">{label}</legend>
      <div aria-hidden className="text-brand relative mx-2 mt-2 h-5 leading-5 font-medium">
        {texts.map(({ at, text }) => (
          <span
            key={text}
            // `translate` keeps the text inside the slider's width at both ends.
            className="absolute whitespace-nowrap"
            style={{ left: `${at * 100}%`, translate: `${at * -100}%` }}
          >
            {text}
          </span>
        ))}
      </div>
      {/* oxlint-disable-next-line jsx-a11y/no-static-element-interactions, jsx-a11y/click-events-have-key-events */}
      <div
        className="range-slider"
        style={{ '--low': partOf(low), '--high': partOf(high) } as CSSProperties}
        onClick={jump}
      >
        {[low, high].map((one, index) => (
          <input
            // oxlint-disable-next-line react/no-array-index-key
            key={index}
            type="range"
            min={from}
            max={to}
            value={one}
            aria-label={`${label}: ${word(index === 0 ? 'at_least' : 'at_most')}`}
            aria-valuetext={show(one)}
            // In the right half, the handle for the lowest value lies on top: if both handles are at the
            // right end, only this one can still move.
            style={index === 0 && partOf(low) > 0.5 ? { zIndex: 2 } : undefined}
            onChange={({ target }) => {
              const wanted = Number(target.value);
              if (index === 0) onChange(within(wanted, from, high), high);
              else onChange(low, within(wanted, low));
            }}
          />
        ))}
      </div>
    </fieldset>
  );
});
