import type { ReactNode } from 'react';

interface SuggestionRowProps {
  id: string;
  /** Whether the arrow keys have reached this row. */
  active: boolean;
  onChoose: () => void;
  children: ReactNode;
}

/** A row of the list below a search field. The field keeps the focus. */
export function SuggestionRow({ id, active, onChoose, children }: SuggestionRowProps) {
  return (
    <button
      id={id}
      type="button"
      role="option"
      tabIndex={-1}
      aria-selected={active}
      // Pressing the row would take the focus from the field, which closes the list.
      onMouseDown={(event) => event.preventDefault()}
      onClick={onChoose}
      className="hover:bg-hover aria-selected:bg-hover flex min-h-11 w-full items-center gap-3 rounded-lg px-3 py-2 text-start"
    >
      {children}
    </button>
  );
}
