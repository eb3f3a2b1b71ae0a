import { ChartFrame, type ChartPoint, scaleOf } from './chart-frame';

export interface Bar extends ChartPoint {
  value: number;
  /** Text with other amounts of the same bar, such as the VAT. Shown while the bar is selected. */
  figures?: string;
}

interface BarChartProps {
  title: string;
  bars: readonly Bar[];
  /** Formats the exact value of the selected bar. */
  show: (value: number) => string;
  /** Formats a rounded value for the axis, as short as possible. */
  showShort?: (value: number) => string;
}

/**
 * Bar chart. A tap or the arrow keys select a bar and show its exact value. At first the last bar is
 * selected.
 */
export function BarChart({ title, bars, show, showShort = show }: BarChartProps) {
  const lines = scaleOf(Math.max(0, ...bars.map(({ value }) => value)));
  const top = lines.at(-1) ?? 1;
  /** Returns the SVG path of the bar at an index: a vertical line. Very small values are drawn 1 % high. */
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
        // One path for all bars and one for the selected bar. A path for each bar would make long charts
        // slow.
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
