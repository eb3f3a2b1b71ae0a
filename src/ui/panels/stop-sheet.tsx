import './stop-sheet.css';
import { type ReactNode, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';

import { word } from '#/ui/words';

interface StopSheetProps {
  /** Content behind the sheet, such as a map. It moves up with the sheet. */
  behind: ReactNode;
  /**
   * Content of the sheet. While the sheet is down, only the part marked with `data-sheet-first` is visible.
   */
  children: ReactNode;
  /** Bar at the bottom, always visible and above the keyboard. */
  footer: ReactNode;
}

interface Stops {
  low: number;
  high: number;
}

const within = (value: number, least: number, most: number) => Math.min(most, Math.max(least, value));

/**
 * Returns the two heights at which the sheet can rest, as fractions of the available height. `low` shows the
 * first part of the content, `high` shows all of it.
 */
export function stopsOf(heights: { first: number; content: number; footer: number; all: number }): Stops {
  const { first, content, footer, all } = heights;
  const low = within((first + footer + 20) / all, 0.15, 0.85);
  const high = within(within(content / all, 0.15, 1) + 0.1, 0.15, 0.95);
  return { low, high: Math.max(low, high) };
}

/** Fraction of the available height. When the user pulls the sheet lower than this, the keyboard closes. */
const minHeightForKeyboard = 0.4;

/**
 * Sheet at the bottom of a page, which the user can pull up and down between two heights. It moves up when a
 * field in it gets the focus.
 */
export function StopSheet({ behind, children, footer }: StopSheetProps) {
  const stage = useRef<HTMLDivElement>(null);
  const scroller = useRef<HTMLDivElement>(null);
  const bottom = useRef<HTMLDivElement>(null);
  const stops = useRef<Stops>({ low: 0, high: 1 });
  const share = useRef(0);
  const [isUp, setUp] = useState(false);

  const moveTo = (wanted: number) => {
    if (!stage.current) return;
    const { low, high } = stops.current;
    const next = within(wanted, low, high);
    const lowest = Math.max(minHeightForKeyboard, low);
    if (share.current > lowest && next <= lowest && scroller.current) leaveField(scroller.current);
    share.current = next;
    stage.current.style.setProperty('--share', String(next));
    setUp(next === high);
  };
  const open = () => moveTo(1);

  const measure = useEffectEvent(() => {
    const [area, content] = [stage.current, scroller.current?.firstElementChild];
    const first = content?.querySelector('[data-sheet-first]');
    if (!area || !content || !first || !bottom.current || area.clientHeight === 0) return;
    const top = content.getBoundingClientRect().top - (scroller.current?.offsetTop ?? 0);
    const footerHeight = bottom.current.offsetHeight;
    stops.current = stopsOf({
      first: first.getBoundingClientRect().bottom - top,
      content: content.clientHeight + footerHeight,
      footer: footerHeight,
      all: area.clientHeight,
    });
    const { low, high } = stops.current;
    area.style.setProperty('--low', String(low));
    area.style.setProperty('--high', String(high));
    area.dataset.ready = '';
    moveTo(isUp ? high : low);
  });
  // Adapt the sheet's position when the size of the window or the content changes.
  useLayoutEffect(() => {
    measure();
    const sizes = new ResizeObserver(() => measure());
    for (const part of [stage.current, scroller.current?.firstElementChild, bottom.current])
      if (part) sizes.observe(part);
    return () => sizes.disconnect();
  }, []);

  const settle = useEffectEvent((speed: number) => {
    const { low, high } = stops.current;
    const goesUp = Math.abs(speed) > fast ? speed < 0 : share.current > (low + high) / 2;
    moveTo(goesUp ? high : low);
  });
  const follow = useEffectEvent((wanted: number) => {
    moveTo(wanted);
    // Scrolls the content of the sheet if the user pulls the sheet beyond its highest position.
    const beyond = wanted - stops.current.high;
    if (beyond > 0 && scroller.current && stage.current)
      scroller.current.scrollTop = beyond * stage.current.clientHeight;
  });
  useEffect(() => {
    const [area, content] = [stage.current, scroller.current];
    const panel = content?.parentElement;
    return area && content && panel
      ? listenToDrags(area, panel, content, { share, follow, settle })
      : undefined;
  }, []);
  useEffect(() => keepAboveKeyboard(stage.current), []);

  return (
    <div ref={stage} className="sheet-stage">
      {/* Lowers the sheet when a key moves the focus behind it, to show the focused element. */}
      <div className="sheet-behind" onFocus={({ target }) => target.matches(':focus-visible') && moveTo(0)}>
        {behind}
      </div>
      <div className="sheet-panel" onFocus={(event) => isField(event.target) && open()}>
        <button
          type="button"
          className="sheet-handle"
          aria-label={word(isUp ? 'less' : 'see_more')}
          aria-expanded={isUp}
          onClick={() => moveTo(isUp ? 0 : 1)}
        />
        <div
          ref={scroller}
          className="sheet-scroller"
          onWheel={(event) => event.deltaY > 0 && !isUp && open()}
        >
          <div>{children}</div>
        </div>
        <div ref={bottom} className="sheet-footer">
          {footer}
        </div>
      </div>
    </div>
  );
}

const isField = (element: EventTarget) =>
  element instanceof HTMLInputElement || element instanceof HTMLTextAreaElement;

function fieldInUse(within: Element) {
  const { activeElement: field } = document;
  return field instanceof HTMLElement && isField(field) && within.contains(field) ? field : undefined;
}

const leaveField = (within: Element) => fieldInUse(within)?.blur();

interface Drag {
  share: { readonly current: number };
  follow: (share: number) => void;
  /** Called when the finger leaves the sheet. `speed` is in px per ms, positive downwards. */
  settle: (speed: number) => void;
}

const fast = 0.4;

/** Lets the user drag the sheet up and down with a finger, or by its handle with a mouse. */
function listenToDrags(
  stage: HTMLElement,
  panel: HTMLElement,
  content: HTMLElement,
  { share, follow, settle }: Drag,
) {
  let start: { y: number; share: number } | undefined;
  let pulls: boolean | undefined;
  let last = { y: 0, time: 0, speed: 0 };

  const begin = (y: number, time: number) => {
    // In a low window the sheet is a normal part of the page (`static`), and can't be dragged.
    if (getComputedStyle(panel).position === 'static') return;
    start = { y, share: share.current };
    pulls = undefined;
    last = { y, time, speed: 0 };
  };
  const move = (event: Event, y: number, anywhere: boolean) => {
    if (!start) return;
    const down = y - start.y;
    if (pulls === undefined && Math.abs(down) > 4) {
      const isUp = start.share >= Number(stage.style.getPropertyValue('--high'));
      pulls = anywhere || !isUp || (down > 0 && content.scrollTop <= 0);
      leaveField(panel);
    }
    if (!pulls || !event.cancelable) return;
    event.preventDefault();
    const { timeStamp: time } = event;
    if (time > last.time) last = { y, time, speed: (y - last.y) / (time - last.time) };
    stage.dataset.pulled = '';
    follow(start.share - down / stage.clientHeight);
  };
  const end = () => {
    if (pulls) settle(last.speed);
    delete stage.dataset.pulled;
    start = undefined;
  };

  const isOnContent = (event: Event) => event.target instanceof Node && content.contains(event.target);
  const stop = new AbortController();
  const { signal } = stop;
  panel.addEventListener('touchstart', (event) => begin(event.touches[0]?.clientY ?? 0, event.timeStamp), {
    passive: true,
    signal,
  });
  panel.addEventListener(
    'touchmove',
    (event) => move(event, event.touches[0]?.clientY ?? 0, !isOnContent(event)),
    {
      passive: false,
      signal,
    },
  );
  panel.addEventListener('touchend', end, { signal });
  panel.addEventListener('touchcancel', end, { signal });

  const handle = panel.querySelector('button');
  handle?.addEventListener(
    'pointerdown',
    (event) => {
      if (event.pointerType !== 'mouse') return;
      handle.setPointerCapture(event.pointerId);
      begin(event.clientY, event.timeStamp);
    },
    { signal },
  );
  handle?.addEventListener(
    'pointermove',
    (event) => event.pointerType === 'mouse' && move(event, event.clientY, true),
    {
      signal,
    },
  );
  handle?.addEventListener('pointerup', (event) => event.pointerType === 'mouse' && end(), { signal });
  // Ignores the click event that follows a drag.
  handle?.addEventListener(
    'click',
    (event) => {
      if (pulls) event.stopImmediatePropagation();
      pulls = undefined;
    },
    { signal },
  );
  return () => stop.abort();
}

/**
 * Keeps the footer above the keyboard, in browsers where the keyboard covers the page instead of resizing it.
 */
function keepAboveKeyboard(stage: HTMLElement | null) {
  const view = globalThis.visualViewport;
  if (!view || !stage) return undefined;
  const measure = () => {
    const covered = view.scale > 1.01 ? 0 : innerHeight - view.height - view.offsetTop;
    stage.style.setProperty('--keyboard', `${Math.max(0, Math.round(covered))}px`);
  };
  const resize = () => {
    measure();
    fieldInUse(stage)?.scrollIntoView({ block: 'nearest' });
  };
  view.addEventListener('resize', resize);
  view.addEventListener('scroll', measure);
  return () => {
    view.removeEventListener('resize', resize);
    view.removeEventListener('scroll', measure);
  };
}
