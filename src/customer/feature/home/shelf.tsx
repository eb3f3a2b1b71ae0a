import type { ReactNode } from 'react';

/** A row that scrolls sideways, from edge to edge of the window. */
export function Shelf({ gap = 12, children }: { gap?: number; children: ReactNode }) {
  return (
    <div
      style={{ gap }}
      className="home-shelf -my-1 flex [scrollbar-width:none] overflow-x-auto overflow-y-clip px-4 py-1"
    >
      {children}
    </div>
  );
}
