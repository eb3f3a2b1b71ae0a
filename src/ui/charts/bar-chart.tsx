import { ChartFrame, type ChartPoint, scaleOf } from './chart-frame';

export interface Bar extends ChartPoint {
  value: number;
  /** What is told of it, where that is more than its value. */
  figures?: string;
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
  const lines = scaleOf(Math.max(0, ...bars.map(({ value }) => value)));
  const top = lines.at(-1) ?? 1;
  /** A bar is a thick line from the ground up; the least one can still be seen. */
  const draw = (place: number) => {
    const { value = 0 } = bars[place] ?? {};
    return value > 0
      ? `M${((place + 0.5) / bars.length) * 100} 100V${100 - Math.max(1, (value / top) * 100)}`
      : '';
  };
  return (
    <ChartFrame
      title={title}
      points={bars}
      lines={lines}
      showShort={showShort}
      say={(place) => {
        const { value = 0, figures = '' } = bars[place] ?? {};
        return [show(value), figures].filter(Boolean).join(', ');
      }}
      beside={(place) => (
        <span aria-hidden>
          <span className="text-hint text-small">{bars[place]?.name} </span>
          <b dir="ltr" className="text-extra-large">
            {show(bars[place]?.value ?? 0)}
          </b>
        </span>
      )}
      below={(place) =>
        bars[place]?.figures && (
          <p aria-hidden className="text-hint text-small text-end">
            {bars[place].figures}
          </p>
        )
      }
    >
      {(place) => (
        // Two lines in all, however many bars there are: a year of days is drawn as quickly as a week.
        <svg
          viewBox="0 0 100 100"
          preserveAspectRatio="none"
          aria-hidden
          className="absolute inset-0 size-full"
        >
          {[bars.map((_, index) => index), [place]].map((places, layer) => (
            <path
              key={layer === 0 ? 'all' : 'chosen'}
              d={places.map(draw).join('')}
              vectorEffect="non-scaling-stroke"
              style={{ strokeWidth: `min(36px, ${50 / bars.length}cqw)` }}
              className={layer === 0 ? 'stroke-accent/40' : 'stroke-accent'}
            />
          ))}
        </svg>
      )}
    </ChartFrame>
  );
}
