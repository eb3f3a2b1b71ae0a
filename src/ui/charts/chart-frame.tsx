import { type KeyboardEvent, type PointerEvent, type ReactNode, useState } from 'react';

export interface ChartPoint {
  /** Short name for the axis, such as "Jan". */
  label: string;
  /** Full name of the period that the point stands for, such as "January 2026". */
  name: string;
}

export interface ChartFrameProps {
  title: string;
  points: readonly ChartPoint[];
  /** Index of the point that is selected at first. By default it is the last one. */
  start?: number;
  /** Values of the horizontal lines, the lowest first. */
  lines: readonly number[];
  /** Formats a rounded value for the axis, as short as possible. */
  showShort: (value: number) => string;
  /** Returns the exact values of the point at an index, as text for screen readers. */
  say: (place: number) => string;
  /** Renders the content beside the title, for the selected point. */
  beside?: (place: number) => ReactNode;
  /** Renders the content below the title, for the selected point. */
  below?: (place: number) => ReactNode;
  /** Renders the bars or lines, in an element that fills the frame. Gets the index of the selected point. */
  children: (place: number) => ReactNode;
}

const steps: Record<string, number> = { ArrowRight: 1, ArrowUp: 1, ArrowLeft: -1, ArrowDown: -1 };

/** Frame of bar and line charts, with axes. A tap, a drag or the arrow keys select a point. */
export function ChartFrame({
  title,
  points,
  start = points.length - 1,
  lines,
  showShort,
  say,
  beside,
  below,
  children,
}: ChartFrameProps) {
  const [picked, setPicked] = useState<number>();
  const last = points.length - 1;
  const place = picked !== undefined && picked <= last ? picked : start;
  const pick = (wanted: number) => setPicked(Math.max(0, Math.min(wanted, last)));

  const pickAt = ({
    clientX,
    currentTarget,
  }: Pick<PointerEvent<HTMLElement>, 'clientX' | 'currentTarget'>) => {
    const { left, width } = currentTarget.getBoundingClientRect();
    pick(Math.floor(((clientX - left) / width) * points.length));
  };
  const pickByKey = (event: KeyboardEvent) => {
    const step = steps[event.key];
    const end = { Home: 0, End: last }[event.key];
    if (step === undefined && end === undefined) return;
    event.preventDefault();
    pick(end ?? place + (step ?? 0));
  };

  // At most 12 labels fit. If there are more points, only every second, third or nth one gets a label.
  const labelStep = Math.ceil(points.length / 12);
  return (
    <figure className="@container">
      <figcaption className="flex flex-wrap items-end justify-between gap-x-4 wrap-anywhere">
        <span className="text-large font-bold">{title}</span>
        {place >= 0 && beside?.(place)}
      </figcaption>
      {below?.(place)}
      <div className="mt-5 grid grid-cols-[auto_1fr] gap-x-2">
        <div aria-hidden className="text-hint text-tiny flex h-44 flex-col-reverse justify-between text-end">
          {lines.map((line) => (
            <span key={line} dir="ltr" className="flex h-0 items-center justify-end whitespace-nowrap">
              {showShort(line)}
            </span>
          ))}
        </div>
        <div
          role="slider"
          tabIndex={last < 0 ? -1 : 0}
          aria-label={title}
          aria-valuemin={0}
          aria-valuemax={Math.max(last, 0)}
          aria-valuenow={Math.max(place, 0)}
          aria-valuetext={place < 0 ? '' : `${points[place]?.name}: ${say(place)}`}
          onKeyDown={pickByKey}
          onClick={pickAt}
          onPointerMove={(event) => event.buttons > 0 && pickAt(event)}
          className="relative h-44 touch-pan-y rounded-sm select-none"
        >
          <div className="absolute inset-0 flex flex-col-reverse justify-between">
            {lines.map((line) => (
              <span key={line} className="border-line h-0 border-t" />
            ))}
          </div>
          {children(place)}
        </div>
        <div aria-hidden className="text-hint text-tiny relative col-start-2 mt-1.5 h-[1lh]">
          {points.map(({ label, name }, index) => {
            const fromEnd = last - index;
            if (fromEnd % labelStep !== 0) return null;
            return (
              <span
                key={name}
                style={{ left: `${((index + 0.5) / points.length) * 100}%` }}
                className={`absolute max-w-[9em] -translate-x-1/2 overflow-x-clip whitespace-nowrap ${fromEnd % (labelStep * 3) === 0 || last < 5 ? '' : '@max-xl:invisible'} ${index === place ? 'text-ink font-medium' : ''}`}
              >
                {label}
              </span>
            );
          })}
        </div>
      </div>
    </figure>
  );
}

/**
 * Returns round values for the horizontal lines, such as 0, 500, 1000 and 1500 if the highest value is 1200.
 */
export function scaleOf(highest: number, lowest = 0) {
  const range = Math.max(highest, 0) - Math.min(lowest, 0);
  if (range <= 0) return [0, 1];
  const rough = range / 3;
  const unit = 10 ** Math.floor(Math.log10(rough));
  const step = unit * ([1, 2, 2.5, 5, 10].find((each) => each * unit >= rough) ?? 10);
  const from = Math.floor(Math.min(lowest, 0) / step);
  const to = Math.ceil(Math.max(highest, 0) / step);
  return Array.from({ length: to - from + 1 }, (_, index) => (from + index) * step);
}
