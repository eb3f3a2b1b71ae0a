/*
 * Draws a labelled slider with two handles over the range `from` to `to`, and keeps no state of
 * its own. The caller's pair is first clamped, then feeds both the handles and the text above
 * them. A move goes out through `onChange`, and the handles follow only when the caller passes the
 * new pair back as `value`.
 */
import { Slider } from '@base-ui/react/slider';

interface RangeSliderProps {
  /** Says what is chosen. */
  label: string;
  from: number;
  to: number;
  value: readonly [low: number, high: number];
  onChange: (low: number, high: number) => void;
  /** Shows a value in the user's words. */
  show: (value: number) => string;
}

/** Lets the user choose a part of a range with two handles. */
export function RangeSlider({ label, from, to, value, onChange, show }: RangeSliderProps) {
  // Clamps for display only, without calling `onChange`: with a range of 0 to 100, [-5, 130] is
  // drawn as [0, 100], while the caller still holds the old pair.
  const [low, high] = value.map((one) => Math.min(Math.max(one, from), to)) as [number, number];
  return (
    <Slider.Root
      min={from}
      max={to}
      value={[low, high]}
      onValueChange={([newLow = low, newHigh = high]) => onChange(newLow, newHigh)}
    >
      <div className="flex justify-between gap-3">
        <span className="font-medium">{label}</span>
        <span className="text-brand font-medium">
          {show(low)} – {show(high)}
        </span>
      </div>
      <Slider.Control className="flex h-11 touch-none items-center px-3 select-none">
        <Slider.Track className="bg-line h-1.5 w-full rounded-full">
          <Slider.Indicator className="bg-accent rounded-full" />
          {[0, 1].map((index) => (
            <Slider.Thumb
              key={index}
              index={index}
              getAriaLabel={() => label}
              getAriaValueText={(_, thumb) => show(thumb)}
              className="bg-card border-accent shadow-card has-focus-visible:outline-accent size-6 rounded-full border-2 has-focus-visible:outline-2 has-focus-visible:outline-offset-2"
            />
          ))}
        </Slider.Track>
      </Slider.Control>
    </Slider.Root>
  );
}
