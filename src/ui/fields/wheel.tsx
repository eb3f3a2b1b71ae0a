import { useEffect, useEffectEvent, useRef } from 'react';

import { scrolling } from '#/ui/motion';

import { westernDigits } from './western-digits';

const rowHeight = 44;

interface WheelProps {
  /** Name for screen readers. */
  label: string;
  rows: readonly string[];
  /** Index of the row in the middle. */
  value: number;
  onChange: (value: number) => void;
  /** Whether the first row comes again after the last. */
  endless?: boolean;
}

/** A column of values that scrolls like a wheel and stops at one of its rows. */
export function Wheel({ label, rows, value, onChange, endless = false }: WheelProps) {
  const box = useRef<HTMLDivElement>(null);
  const resting = useRef<ReturnType<typeof setTimeout>>(undefined);
  // An endless wheel draws its rows three times, and jumps back to the middle copy whenever it stops.
  const middleCopy = endless ? rows.length : 0;
  const drawn = endless ? [...rows, ...rows, ...rows] : rows;

  useEffect(() => {
    const element = box.current;
    if (!element) return;
    const now = Math.round(element.scrollTop / rowHeight);
    if (now % rows.length !== value) element.scrollTop = (middleCopy + value) * rowHeight;
    else if (now !== middleCopy + value) element.scrollTop += (middleCopy + value - now) * rowHeight;
  }, [value, middleCopy, rows.length]);

  useEffect(() => () => clearTimeout(resting.current), []);

  // Moves by one row for each notch of a mouse wheel. Touchpads send smaller steps, which the browser
  // handles.
  const turn = useEffectEvent((event: WheelEvent) => {
    if (Math.abs(event.deltaY) < 50 || event.ctrlKey) return;
    event.preventDefault();
    step(Math.sign(event.deltaY));
  });
  useEffect(() => {
    const element = box.current;
    element?.addEventListener('wheel', turn, { passive: false });
    return () => element?.removeEventListener('wheel', turn);
  }, []);

  const step = (by: number) =>
    onChange(
      endless ? (value + by + rows.length) % rows.length : Math.max(0, Math.min(rows.length - 1, value + by)),
    );

  const typed = useRef({ text: '', at: 0 });
  /** Chooses a row by typed digits: "1", then "5" within 1.5 seconds, chooses 15. */
  const type = (digit: string) => {
    const { text, at } = typed.current;
    const now = performance.now();
    const all = now - at < 1500 ? text + digit : digit;
    const rowOf = (wanted: string) => rows.findIndex((row) => Number(westernDigits(row)) === Number(wanted));
    const isKnown = rowOf(all) >= 0;
    typed.current = { text: isKnown ? all : digit, at: now };
    const row = isKnown ? rowOf(all) : rowOf(digit);
    if (row >= 0) onChange(row);
  };

  const turnTo = (row: number) => box.current?.scrollTo({ top: row * rowHeight, behavior: scrolling() });

  const readStoppedRow = () => {
    const element = box.current;
    if (!element) return;
    const row = Math.round(element.scrollTop / rowHeight);
    const next = row % rows.length;
    if (next !== value) onChange(next);
    else if (row !== middleCopy + next) element.scrollTop = (middleCopy + next) * rowHeight;
  };

  return (
    // Draws the focus ring around the wheel inside this element, since the wheel's own mask would fade the
    // ring.
    <div className="has-focus-visible:outline-accent flex-1 rounded-lg has-focus-visible:outline-2">
      <div
        ref={box}
        role="spinbutton"
        tabIndex={0}
        aria-label={label}
        aria-valuenow={value}
        aria-valuetext={rows[value]}
        aria-valuemin={0}
        aria-valuemax={rows.length - 1}
        onScroll={() => {
          clearTimeout(resting.current);
          resting.current = setTimeout(readStoppedRow, 120);
        }}
        onKeyDown={(event) => {
          // Arrow up increases the value, as in every number field. Screen readers use these keys too.
          const by = { ArrowUp: 1, ArrowDown: -1 }[event.key];
          const digit = westernDigits(event.key);
          if (/^\d$/.test(digit)) type(digit);
          else if (by) {
            event.preventDefault();
            step(by);
          }
        }}
        className="no-scrollbar h-[220px] touch-pan-y snap-y snap-mandatory overflow-y-auto overscroll-contain mask-y-from-70% focus-visible:outline-hidden forced-colors:mask-none"
      >
        <div aria-hidden style={{ paddingBlock: rowHeight * 2 }}>
          {drawn.map((row, index) => (
            // This row handles only taps and clicks, since the wheel itself handles the keys.
            // oxlint-disable-next-line jsx-a11y/click-events-have-key-events, jsx-a11y/no-static-element-interactions
            <div
              // oxlint-disable-next-line react/no-array-index-key
              key={index}
              onClick={() => turnTo(index)}
              className={`grid cursor-pointer snap-center place-items-center tabular-nums transition-[font-size] ${index % rows.length === value ? 'text-extra-large font-medium' : 'text-hint text-large'}`}
              style={{ height: rowHeight }}
            >
              {row}
            </div>
          ))}
        </div>
      </div>
    </div>
  );
}
