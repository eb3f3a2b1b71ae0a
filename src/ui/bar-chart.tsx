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
        <div className="absolute inset-0 flex items-end">
          {bars.map(({ name, value }, index) => (
            <span key={name} className="hover:bg-hover flex h-full min-w-0 flex-1 items-end justify-center">
              <span
                style={{ height: `${(value / top) * 100}%`, minHeight: value > 0 ? 2 : 0 }}
                className={`max-w-9 rounded-t-[3px] ${bars.length > 60 ? 'w-full' : 'w-3/5'} ${index === place ? 'bg-accent' : 'bg-accent/40'}`}
              />
            </span>
          ))}
        </div>
      )}
    </ChartFrame>
  );
}
