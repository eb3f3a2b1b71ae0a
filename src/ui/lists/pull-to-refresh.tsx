import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';

import { scrollBoxOf } from '#/ui/scroll-box';
import { Spinner } from '#/ui/status/spinner';
import { word } from '#/ui/words';

const refreshDistance = 72;

interface PullToRefreshProps {
  /** Reloads the content. The spinner stays until the promise settles. */
  onRefresh: () => Promise<unknown>;
  children: ReactNode;
}

/** Lets the user reload a page by pulling it down at its top. */
export const PullToRefresh = observer(function PullToRefresh({ onRefresh, children }: PullToRefreshProps) {
  const content = useRef<HTMLDivElement>(null);
  const [pulled, setPulled] = useState(0);
  const [busy, setBusy] = useState(false);

  const refresh = useEffectEvent(async () => {
    setBusy(true);
    try {
      await onRefresh();
    } finally {
      setBusy(false);
      setPulled(0);
    }
  });

  useEffect(() => {
    // Listens on the parent, which includes the page's header, because the user can pull there too.
    const page = content.current?.parentElement;
    if (!page || busy) return undefined;
    let box: Element | null = null;
    let from: { x: number; y: number } | undefined;
    let distance = 0;

    const pull = (to: number) => {
      distance = to;
      setPulled(to);
    };
    const isAtTop = () => !box || box.scrollTop <= 0;
    const start = ({ touches: [touch, second] }: TouchEvent) => {
      // Looks up the scroll container only now: doing so when the page opens would force the browser to lay
      // it out at once.
      box = content.current && scrollBoxOf(content.current);
      from = touch && !second && isAtTop() ? { x: touch.clientX, y: touch.clientY } : undefined;
    };
    const move = ({ touches: [touch] }: TouchEvent) => {
      if (!from || !touch) return;
      const down = touch.clientY - from.y;
      // Ignores sideways movements, which move a carousel. If the page isn't at its top, ends the pull,
      // because the movement scrolls the page.
      if (distance === 0 && Math.abs(touch.clientX - from.x) > Math.abs(down)) from = undefined;
      else if (!isAtTop()) pull(0);
      else pull(Math.max(0, Math.min(refreshDistance * 1.4, down * 0.45)));
    };
    const end = () => {
      if (from && distance >= refreshDistance) void refresh();
      else if (distance > 0) pull(0);
      from = undefined;
    };

    const passive = { passive: true };
    page.addEventListener('touchstart', start, passive);
    page.addEventListener('touchmove', move, passive);
    page.addEventListener('touchend', end);
    page.addEventListener('touchcancel', end);
    return () => {
      page.removeEventListener('touchstart', start);
      page.removeEventListener('touchmove', move);
      page.removeEventListener('touchend', end);
      page.removeEventListener('touchcancel', end);
    };
  }, [busy]);

  const shown = busy ? refreshDistance : pulled;
  return (
    <div ref={content} className="relative flex flex-1 flex-col">
      {shown > 0 && (
        <div
          className="bg-card shadow-panel pointer-events-none absolute inset-x-0 -top-11 z-10 mx-auto grid size-10 place-items-center rounded-full"
          style={{ transform: `translateY(${shown}px)`, opacity: Math.min(1, shown / 30) }}
        >
          {busy ? (
            <>
              <output className="sr-only">{word('loading')}</output>
              <Spinner size={24} className="text-accent" />
            </>
          ) : (
            <svg viewBox="0 0 24 24" width={24} height={24} aria-hidden style={{ rotate: `${shown * 3}deg` }}>
              <circle
                cx="12"
                cy="12"
                r="9.5"
                fill="none"
                stroke="var(--accent)"
                strokeWidth="2.5"
                strokeLinecap="round"
                pathLength={100}
                strokeDasharray={`${Math.min(80, (shown / refreshDistance) * 80)} 100`}
              />
            </svg>
          )}
        </div>
      )}
      {children}
    </div>
  );
});
