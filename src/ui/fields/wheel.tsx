import { useEffect, useEffectEvent, useRef } from 'react';

import { scrolling } from '#/ui/motion';

import { westernDigits } from './western-digits';

const rowHeight = 44;

interface WheelProps {
  /** Names it for a screen reader. */
  label: string;
  rows: readonly string[];
  /** The row in the middle. */
  value: number;
  onChange: (value: number) => void;
  /** The first row follows the last. */
  endless?: boolean;
}

/** A column that turns under the finger and rests on one of its rows. */
export function Wheel({ label, rows, value, onChange, endless = false }: WheelProps) {
  const box = useRef<HTMLDivElement>(null);
  const resting = useRef<ReturnType<typeof setTimeout>>(undefined);
  // An endless wheel has its rows three times, and comes back to the middle ones whenever it rests.
  const home = endless ? rows.length : 0;
  const drawn = endless ? [...rows, ...rows, ...rows] : rows;

  useEffect(() => {
    const element = box.current;
    if (!element) return;
    const now = Math.round(element.scrollTop / rowHeight);
    if (now % rows.length !== value) element.scrollTop = (home + value) * rowHeight;
    else if (now !== home + value) element.scrollTop += (home + value - now) * rowHeight;
  }, [value, home, rows.length]);

  useEffect(() => () => clearTimeout(resting.current), []);

  // A notch of the mouse wheel is one step; a touchpad turns it by itself.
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
  /** "1", then "5", is 15; after a moment a digit begins anew. */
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

  const rest = () => {
    const element = box.current;
    if (!element) return;
    const row = Math.round(element.scrollTop / rowHeight);
    const next = row % rows.length;
    if (next !== value) onChange(next);
    else if (row !== home + next) element.scrollTop = (home + next) * rowHeight;
  };

  return (
    // The ring of its own would fade with its rows.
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
          resting.current = setTimeout(rest, 120);
        }}
        onKeyDown={(event) => {
          // Up is more, as in every field with a number: a screen reader turns it by these keys.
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
            // Only for the pointer: the wheel itself has the keys.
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
