import { ChartFrame, type ChartPoint, scaleOf } from './chart-frame';

export interface Line {
  name: string;
  /** CSS colour, such as `var(--accent)`. */
  color: string;
  /** One value for each of the chart's `points`. */
  values: readonly number[];
}

interface LineChartProps {
  title: string;
  points: readonly ChartPoint[];
  lines: readonly Line[];
  /** Formats the exact values of the selected point. */
  show: (value: number) => string;
  /** Formats a rounded value for the axis, as short as possible. */
  showShort?: (value: number) => string;
}

/** Chart of several values over time. A tap or the arrow keys show the exact values of one point in time. */
export function LineChart({ title, points, lines, show, showShort = show }: LineChartProps) {
  const all = lines.flatMap(({ values }) => values);
  const scale = scaleOf(Math.max(0, ...all), Math.min(0, ...all));
  const [low = 0, high = 1] = [scale[0], scale.at(-1)];
  /** `x` and `y` return a position in percent of the chart's size, from its upper left corner. */
  const x = (place: number) => ((place + 0.5) / points.length) * 100;
  const y = (value = 0) => ((high - value) / (high - low)) * 100;
  // Selects the last point that has a value, since months or days in the future have none.
  const newest = points.findLastIndex((_, place) => lines.some(({ values }) => values[place]));
  return (
    <ChartFrame
      title={title}
      points={points}
      start={newest < 0 ? points.length - 1 : newest}
      lines={scale}
      showShort={showShort}
      say={(place) => lines.map(({ name, values }) => `${name} ${show(values[place] ?? 0)}`).join(', ')}
      beside={(place) => (
        <span aria-hidden className="text-hint text-small">
          {points[place]?.name}
        </span>
      )}
      below={(place) => (
        <ul aria-hidden className="mt-2 flex flex-wrap gap-x-5 gap-y-1">
          {lines.map(({ name, color, values }) => (
            <li key={name} className="flex items-baseline gap-1.5">
              <span className="size-3 translate-y-px rounded-full" style={{ background: color }} />
              <span className="text-small">{name}</span>
              {place >= 0 && <b dir="ltr">{show(values[place] ?? 0)}</b>}
            </li>
          ))}
        </ul>
      )}
    >
      {(place) => (
        <>
          <svg
            viewBox="0 0 100 100"
            preserveAspectRatio="none"
            aria-hidden
            className="absolute inset-0 size-full overflow-visible transition-[clip-path] duration-1500 [clip-path:inset(-4px)] starting:[clip-path:inset(-4px_100%_-4px_-4px)]"
          >
            {lines.map(({ name, color, values }) => (
              <path
                key={name}
                d={curve(values.map((value, index) => [x(index), y(value)]))}
                fill="none"
                stroke={color}
                strokeWidth={3}
                strokeLinecap="round"
                strokeLinejoin="round"
                vectorEffect="non-scaling-stroke"
              />
            ))}
          </svg>
          {place >= 0 && (
            <span
              className="bg-edge absolute inset-y-0 w-px -translate-x-1/2"
              style={{ left: `${x(place)}%` }}
            />
          )}
          {place >= 0 &&
            lines.map(({ name, color, values }) => (
              <span
                key={name}
                className="border-card absolute size-3.5 -translate-1/2 rounded-full border-2"
                style={{ left: `${x(place)}%`, top: `${y(values[place])}%`, background: color }}
              />
            ))}
        </>
      )}
    </ChartFrame>
  );
}

/** Returns the SVG path of a smooth line, which is never higher or lower than the points that it connects. */
const curve = (points: readonly (readonly [number, number])[]) =>
  points
    .map(([x, y], index) => {
      const before = points[index - 1];
      if (!before) return `M${x} ${y}`;
      const middle = (before[0] + x) / 2;
      return `C${middle} ${before[1]} ${middle} ${y} ${x} ${y}`;
    })
    .join('');
