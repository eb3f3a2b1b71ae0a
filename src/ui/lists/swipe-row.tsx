import { Trash2 } from 'lucide-react';
import { type MouseEvent, type PointerEvent, type ReactNode, useEffect, useRef } from 'react';

import { scrolling } from '#/ui/motion';
import { scrollBoxOf } from '#/ui/scroll-box';

interface SwipeRowProps {
  /** Name of the delete button for screen readers. */
  label: string;
  onDelete: () => unknown;
  /**
   * Width of the delete button, in percent of the row. With 100, there is no button: swiping the row away
   * deletes it. Offer another way to delete too, for users who can't swipe.
   */
  share?: 20 | 30 | 40 | 100;
  /** Whether the delete button is hidden again when the list scrolls. */
  closesOnScroll?: boolean;
  children: ReactNode;
}

/** A list row with a hidden delete button at its end. A swipe or the Tab key uncovers the button. */
export function SwipeRow({ label, onDelete, share = 20, closesOnScroll = false, children }: SwipeRowProps) {
  const row = useRef<HTMLDivElement>(null);
  const isDeleting = useRef(false);
  const mouse = useMouseDrag();
  const close = () => row.current?.scrollTo({ left: 0, behavior: scrolling() });

  useEffect(() => {
    const list = closesOnScroll && row.current && scrollBoxOf(row.current);
    if (!list) return undefined;
    const cover = () => row.current?.scrollLeft && close();
    list.addEventListener('scroll', cover, { passive: true });
    return () => list.removeEventListener('scroll', cover);
  }, [closesOnScroll]);

  const deleteSwiped = async () => {
    isDeleting.current = true;
    try {
      await onDelete();
    } finally {
      close();
    }
  };

  return (
    <div
      ref={row}
      {...mouse}
      onScroll={({ currentTarget: { scrollLeft, clientWidth } }) => {
        const isAway = share === 100 && scrollLeft > clientWidth - 24;
        if (isAway && !isDeleting.current) void deleteSwiped();
        if (scrollLeft === 0) isDeleting.current = false;
      }}
      // The padding leaves room for the card's shadow.
      className="no-scrollbar -m-2 flex h-[calc(100%+16px)] snap-x snap-mandatory overflow-x-auto overflow-y-hidden p-2"
    >
      <div className="w-full shrink-0 snap-start scroll-mx-2">{children}</div>
      <div className="shrink-0 snap-end scroll-mx-2 ps-2" style={{ width: `${share}%` }}>
        {share === 100 ? (
          <div aria-hidden className="bg-danger/12 text-danger flex h-full items-center rounded-xl px-5">
            <Trash2 size={22} />
          </div>
        ) : (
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
        )}
      </div>
    </div>
  );
}

/** Returns event handlers that let a mouse drag a box sideways, as a finger does. */
function useMouseDrag() {
  const drag = useRef<{ x: number; left: number; moved: boolean }>(undefined);
  return {
    onPointerDown({ pointerType, button, clientX, currentTarget }: PointerEvent<HTMLElement>) {
      drag.current =
        pointerType === 'mouse' && button === 0
          ? { x: clientX, left: currentTarget.scrollLeft, moved: false }
          : undefined;
    },
    onPointerMove({ buttons, clientX, currentTarget, pointerId }: PointerEvent<HTMLElement>) {
      const start = drag.current;
      if (!start || !buttons || (!start.moved && Math.abs(clientX - start.x) < 8)) return;
      if (!start.moved) currentTarget.setPointerCapture(pointerId);
      start.moved = true;
      currentTarget.style.scrollSnapType = 'none';
      currentTarget.scrollLeft = start.left + start.x - clientX;
    },
    onPointerUp({ currentTarget }: PointerEvent<HTMLElement>) {
      if (!drag.current?.moved) return;
      const most = currentTarget.scrollWidth - currentTarget.clientWidth;
      const left = currentTarget.scrollLeft > most / 2 ? most : 0;
      currentTarget.scrollTo({ left, behavior: scrolling() });
      setTimeout(() => currentTarget.style.removeProperty('scroll-snap-type'), 400);
    },
    /** Ignores the click at the end of a drag, or it would open what lies under the mouse. */
    onClickCapture(event: MouseEvent) {
      if (drag.current?.moved) {
        event.preventDefault();
        event.stopPropagation();
      }
      drag.current = undefined;
    },
  };
}
