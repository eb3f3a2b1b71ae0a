/*
 * Draws the parts of a total as coloured arcs of one ring, beside a list with their exact values.
 * Each arc is a whole circle whose dashed stroke shows only the part's share, turned forward by
 * the shares before it. The list carries the values for screen readers, since the drawing is
 * hidden from them.
 */
import type { ReactNode } from 'react';

interface Part {
  /**
   * Serves as the React key, so it must be unique within the chart.
   */
  name: string;
  value: number;
  color: string;
  /** Percentage, such as "12%". It shows beside the name, and on the ring if there is room. */
  label: string;
}

interface RingChartProps {
  title: string;
  parts: readonly Part[];
  /** Content in the middle of the ring. */
  children: ReactNode;
  show: (value: number) => string;
}

const hole = 50;
const thickness = 35;
/**
 * A stroke lies half inside and half outside its radius, so 67.5 with a thickness of 35 covers 50
 * to 85.
 */
const radius = hole + thickness / 2;
const round = 2 * Math.PI * radius;
const size = 2 * (hole + thickness);

/** Ring chart of the parts of a total, with a list of their exact values. */
export function RingChart({ title, parts, children, show }: RingChartProps) {
  const total = parts.reduce((sum, { value }) => sum + value, 0);
  // Values 1, 1 and 2 give shares 0.25, 0.25 and 0.5, which begin at 0, 0.25 and 0.5. A total of 0
  // gives zeros instead of dividing by it.
  const shares = parts.map(({ value }, index) => ({
    share: total > 0 ? value / total : 0,
    before: total > 0 ? parts.slice(0, index).reduce((sum, one) => sum + one.value, 0) / total : 0,
  }));
  return (
    <figure>
      <figcaption className="text-large font-bold">{title}</figcaption>
      <div className="mt-4 flex flex-wrap items-center justify-center gap-x-10 gap-y-5">
        <div className="relative size-45">
          <svg viewBox={`${-size / 2} ${-size / 2} ${size} ${size}`} aria-hidden className="size-full">
            <circle r={radius} fill="none" stroke="var(--soft)" strokeWidth={thickness} />
            {parts.map(({ name, color, label }, index) => {
              const { share = 0, before = 0 } = shares[index] ?? {};
              // Angle of the arc's middle in radians, clockwise from the right, where a circle's
              // stroke begins. With `before` and `share` both 0.25 it is 135°, at the lower left.
              // The dash is then about 106 of 424 long, and the gap of a full round keeps it from
              // repeating.
              const middle = 2 * Math.PI * (before + share / 2);
              return (
                <g key={name}>
                  <circle
                    r={radius}
                    fill="none"
                    stroke={color}
                    strokeWidth={thickness}
                    strokeDasharray={`${share * round} ${round}`}
                    strokeDashoffset={-before * round}
                    className="transition-[stroke-dasharray,stroke-dashoffset] duration-150 ease-linear"
                  />
                  {share >= 0.08 && (
                    <text
                      x={radius * Math.cos(middle)}
                      y={radius * Math.sin(middle)}
                      textAnchor="middle"
                      dominantBaseline="central"
                      className="fill-white text-[11px] font-medium"
                    >
                      {label}
                    </text>
                  )}
                </g>
              );
            })}
          </svg>
          <div className="absolute inset-0 grid place-content-center text-center">{children}</div>
        </div>
        <ul className="flex flex-col gap-2">
          {parts.map(({ name, value, color, label }) => (
            <li key={name} className="flex items-center gap-2.5">
              <span aria-hidden className="size-3 rounded-full" style={{ background: color }} />
              {name}{' '}
              <span className="text-hint">
                ({show(value)}) {label}
              </span>
            </li>
          ))}
        </ul>
      </div>
    </figure>
  );
}
