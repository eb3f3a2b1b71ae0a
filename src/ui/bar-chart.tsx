import { useState } from 'react';

import { moveWithArrows } from './arrow-keys';

export interface Bar {
  /** Stands below it. */
  label: string;
  /** The whole name, said with its exact figure. */
  name: string;
  value: number;
}

interface BarChartProps {
  /** The one question that the chart answers. */
  title: string;
  bars: readonly Bar[];
  /** Writes an exact figure. */
  show: (value: number) => string;
  /** Writes a round one, as short as can be, for the axis. */
  showShort?: (value: number) => string;
}

/** Figures side by side. A tap or the arrow keys tell the exact one; at first that is the last. */
export function BarChart({ title, bars, show, showShort = show }: BarChartProps) {
  const [picked, setPicked] = useState<number>();
  const place = picked !== undefined && picked < bars.length ? picked : bars.length - 1;
  const chosen = bars[place];
  const lines = scaleOf(Math.max(...bars.map(({ value }) => value)));
  const top = lines.at(-1) ?? 1;
  return (
    <figure className="@container">
      <figcaption className="flex flex-wrap items-end justify-between gap-x-4">
        <span className="text-large font-bold">{title}</span>
        {chosen && (
          <span aria-hidden>
            <span className="text-hint text-small">{chosen.name} </span>
            <b dir="ltr" className="text-extra-large">
              {show(chosen.value)}
            </b>
          </span>
        )}
      </figcaption>
      <div className="mt-5 grid grid-cols-[auto_1fr] gap-x-2">
        <div aria-hidden className="text-hint text-tiny flex h-44 flex-col-reverse justify-between text-end">
          {lines.map((line) => (
            <span key={line} dir="ltr" className="flex h-0 items-center justify-end whitespace-nowrap">
              {showShort(line)}
            </span>
          ))}
        </div>
        <div className="relative h-44">
          <div aria-hidden className="absolute inset-0 flex flex-col-reverse justify-between">
            {lines.map((line) => (
              <span key={line} className="border-line h-0 border-t" />
            ))}
          </div>
          <div
            role="listbox"
            tabIndex={-1}
            aria-label={title}
            aria-orientation="horizontal"
            onKeyDown={(event) => moveWithArrows(event, 'along')?.click()}
            className="absolute inset-0 flex"
          >
            {bars.map(({ name, value }, index) => (
              <button
                key={name}
                type="button"
                role="option"
                aria-selected={index === place}
                aria-label={`${name}: ${show(value)}`}
                tabIndex={index === place ? 0 : -1}
                onClick={() => setPicked(index)}
                className="group hover:bg-hover flex min-w-0 flex-1 items-end justify-center rounded-t-md"
              >
                <span
                  style={{ height: `${(value / top) * 100}%`, minHeight: value > 0 ? 2 : 0 }}
                  className="bg-accent/40 group-aria-selected:bg-accent w-3/5 max-w-9 rounded-t-[3px] transition-colors"
                />
              </button>
            ))}
          </div>
        </div>
        <div aria-hidden className="text-hint text-tiny col-start-2 mt-1.5 flex">
          {bars.map(({ label, name }, index) => (
            <span
              key={name}
              // Where there is no room for all, every third one will do, and the last.
              className={`flex min-w-0 flex-1 justify-center whitespace-nowrap ${(bars.length - 1 - index) % 3 === 0 ? '' : '@max-xl:invisible'} ${index === place ? 'text-ink font-medium' : ''}`}
            >
              {label}
            </span>
          ))}
        </div>
      </div>
    </figure>
  );
}

/** Two to four round values from 0 up to the highest figure or a little above it. */
export function scaleOf(highest: number) {
  if (highest <= 0) return [0, 1];
  const rough = highest / 3;
  const unit = 10 ** Math.floor(Math.log10(rough));
  const step = unit * ([1, 2, 2.5, 5, 10].find((each) => each * unit >= rough) ?? 10);
  const count = Math.ceil(highest / step);
  return Array.from({ length: count + 1 }, (_, index) => index * step);
}
