/*
 * Draws a switch over a visually hidden native checkbox, which provides the focus and keyboard
 * handling. The component holds no state: a press passes the wanted value to `onChange`, and the
 * mark moves only once the parent passes it back as `on`.
 */
import type { ReactNode } from 'react';

interface SwitchProps {
  on: boolean;
  onChange: (on: boolean) => void;
  /** Text before the switch: what it turns on and off. */
  label: string;
  /**
   * Lies inside the `label` element, so a tap on plain text here toggles the switch too.
   */
  note?: ReactNode;
  disabled?: boolean;
  className?: string;
}

/** A switch that takes effect at once, without a button to save. */
export function Switch({ on, onChange, label, note, disabled = false, className = '' }: SwitchProps) {
  // The input must stay before the mark, as its sibling: `peer-*` styles reach only later
  // siblings.
  return (
    <label
      className={`flex min-h-11 cursor-pointer items-center gap-4 has-disabled:cursor-default has-disabled:opacity-50 ${className}`}
    >
      <span className="min-w-0 flex-1">
        {label}
        {note && <span className="text-hint text-small block">{note}</span>}
      </span>
      <input
        type="checkbox"
        role="switch"
        aria-checked={on}
        className="peer sr-only"
        checked={on}
        disabled={disabled}
        onChange={(event) => onChange(event.target.checked)}
      />
      <span
        aria-hidden
        className="mark bg-edge peer-checked:bg-accent peer-focus-visible:outline-accent relative h-7 w-12 shrink-0 rounded-full transition-colors peer-focus-visible:outline-2 peer-focus-visible:outline-offset-2 after:absolute after:start-0.5 after:top-0.5 after:size-6 after:rounded-full after:bg-white after:shadow after:transition-transform peer-checked:after:translate-x-5 forced-colors:border forced-colors:peer-checked:bg-[SelectedItem] forced-colors:after:bg-[CanvasText]"
      />
    </label>
  );
}
