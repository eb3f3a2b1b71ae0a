import type { ReactNode } from 'react';

interface SuggestionRowProps {
  id: string;
  /** Whether this row is selected by the arrow keys. */
  active: boolean;
  onChoose: () => void;
  children: ReactNode;
}

export function SuggestionRow({ id, active, onChoose, children }: SuggestionRowProps) {
  return (
    <button
      id={id}
      type="button"
      role="option"
      tabIndex={-1}
      aria-selected={active}
      // Keeps the focus in the field while the row is pressed: without the focus, the list would close.
      onMouseDown={(event) => event.preventDefault()}
      onClick={onChoose}
      className="hover:bg-hover aria-selected:bg-hover flex min-h-11 w-full items-center gap-3 rounded-lg px-3 py-2 text-start"
    >
      {children}
    </button>
  );
}
