import type { ReactNode } from 'react';

interface SuggestionRowProps {
  id: string;
  /** The arrow keys have reached it. */
  active: boolean;
  onChoose: () => void;
  children: ReactNode;
}

/** An entry of the list below a search field, which keeps the focus. */
export function SuggestionRow({ id, active, onChoose, children }: SuggestionRowProps) {
  return (
    <button
      id={id}
      type="button"
      role="option"
      tabIndex={-1}
      aria-selected={active}
      // The field would lose the focus, and with it the list.
      onMouseDown={(event) => event.preventDefault()}
      onClick={onChoose}
      className="hover:bg-hover aria-selected:bg-hover flex min-h-11 w-full items-center gap-3 rounded-lg px-3 py-2 text-start"
    >
      {children}
    </button>
  );
}
