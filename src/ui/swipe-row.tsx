import { Trash2 } from 'lucide-react';
import { type ReactNode, useEffect, useRef } from 'react';

import { scrolling } from './motion';
import { scrollBoxOf } from './scroll-box';

interface SwipeRowProps {
  /** Names what the uncovered button does. */
  label: string;
  onDelete: () => unknown;
  /** How much of the width the button takes, in percent. */
  share?: 20 | 30 | 40;
  /** Covers the button again as soon as the list scrolls. */
  closesOnScroll?: boolean;
  children: ReactNode;
}

/** A row of a list. A swipe towards its start uncovers a button that deletes it; so does the Tab key. */
export function SwipeRow({ label, onDelete, share = 20, closesOnScroll = false, children }: SwipeRowProps) {
  const row = useRef<HTMLDivElement>(null);
  const close = () => row.current?.scrollTo({ left: 0, behavior: scrolling() });

  useEffect(() => {
    const list = closesOnScroll && row.current && scrollBoxOf(row.current);
    if (!list) return undefined;
    const cover = () => row.current?.scrollLeft && close();
    list.addEventListener('scroll', cover, { passive: true });
    return () => list.removeEventListener('scroll', cover);
  }, [closesOnScroll]);

  return (
    <div
      ref={row}
      // The padding leaves room for the card's shadow.
      className="no-scrollbar -m-2 flex h-[calc(100%+16px)] snap-x snap-mandatory overflow-x-auto overflow-y-hidden p-2"
    >
      <div className="w-full shrink-0 snap-start scroll-mx-2">{children}</div>
      <div className="shrink-0 snap-end scroll-mx-2 ps-2" style={{ width: `${share}%` }}>
        <button
          type="button"
          aria-label={label}
          onBlur={close}
          onClick={() => {
            close();
            onDelete();
          }}
          className="bg-danger-ground grid size-full place-items-center rounded-lg text-white"
        >
          <Trash2 size={22} aria-hidden />
        </button>
      </div>
    </div>
  );
}
