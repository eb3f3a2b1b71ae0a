import { type ReactNode, useRef, useState } from 'react';

import { scrolling } from '#/ui/motion';

import { SideArrow } from './side-arrow';

interface ShelfProps {
  /** Pixels between two children. */
  gap?: number;
  /** Items of the row. Each has to set its own width. */
  children: ReactNode;
}

/** A row that scrolls sideways and reaches from edge to edge of its container. */
export function Shelf({ gap = 12, children }: ShelfProps) {
  const row = useRef<HTMLDivElement>(null);
  const [ways, setWays] = useState({ back: false, on: false });

  const look = () => {
    const { scrollLeft = 0, scrollWidth = 0, clientWidth = 0 } = row.current ?? {};
    setWays({ back: scrollLeft > 4, on: scrollLeft < scrollWidth - clientWidth - 4 });
  };
  const move = (by: number) =>
    row.current?.scrollBy({ left: row.current.clientWidth * by, behavior: scrolling() });

  return (
    <div
      className="group relative"
      // Shows the arrows only to mouse users.
      onPointerEnter={({ pointerType }) => pointerType === 'mouse' && look()}
    >
      <div
        ref={row}
        style={{ gap }}
        onScrollEnd={() => (ways.back || ways.on) && look()}
        // `content-visibility` skips items outside the screen, except the first, which gives the row its
        // height. The clip margin leaves room for the items' shadows.
        className="no-scrollbar -my-2 flex snap-x scroll-px-4 overflow-x-auto overflow-y-clip px-4 py-2 *:shrink-0 *:snap-start *:[overflow-clip-margin:8px] *:not-first:[content-visibility:auto]"
      >
        {children}
      </div>
      {ways.back && <SideArrow to="previous" onClick={() => move(-0.8)} />}
      {ways.on && <SideArrow to="next" onClick={() => move(0.8)} />}
    </div>
  );
}
