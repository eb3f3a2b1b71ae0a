import { Check, Info, X } from 'lucide-react';
import { observableRef } from 'mobx';
import { observer } from 'mobx-react-lite';
import { type ReactNode, type SyntheticEvent, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { createPortal } from 'react-dom';

import { atStart } from '#/platform/process';
import { freeTop } from '#/ui/panels/free-room';

import { navigator } from './navigator';
import { layout } from './width';

interface Shown {
  id: number;
  content: ReactNode;
}

/** Place for one short message at a time. A new message replaces the old one. */
export class MessagePlace {
  @observableRef accessor shown: Shown | undefined;
  private timer: ReturnType<typeof setTimeout> | undefined;
  private count = 0;
  private milliseconds = 0;

  show(content: ReactNode, milliseconds: number) {
    this.hide();
    this.shown = { id: ++this.count, content };
    this.milliseconds = milliseconds;
    this.letGo();
  }

  /** Keeps the message open until `letGo()` is called. */
  hold() {
    clearTimeout(this.timer);
  }

  letGo() {
    clearTimeout(this.timer);
    this.timer = setTimeout(() => this.hide(), this.milliseconds);
  }

  hide() {
    clearTimeout(this.timer);
    this.timer = undefined;
    this.shown = undefined;
  }
}

export let toastPlace: MessagePlace;
export let snackBarPlace: MessagePlace;
export let bannerPlace: MessagePlace;
atStart(() => {
  toastPlace = new MessagePlace();
  snackBarPlace = new MessagePlace();
  bannerPlace = new MessagePlace();
});

/**
 * All pop-up messages of the app, above dialogs. Their code is in the first download, so that they can report
 * a lost network.
 */
export const Messages = observer(function Messages() {
  return createPortal(
    <>
      <Place place={bannerPlace} from="top" className="inset-x-3 top-[calc(var(--safe-top)+8px)]" />
      <Place
        place={snackBarPlace}
        from={layout.isDesktop ? 'top' : 'bottom'}
        className="max-desktop:inset-x-4 max-desktop:bottom-[calc(var(--safe-bottom)+10px)] desktop:top-24 desktop:end-[max(20px,calc((100vw-1200px)/2))] desktop:max-w-[600px]"
      />
      <Place place={toastPlace} from="bottom" className="inset-x-4 bottom-[calc(var(--safe-bottom)+16px)]" />
    </>,
    document.body,
  );
});

interface PlaceProps {
  place: MessagePlace;
  /** Edge of the window from which the messages slide in. */
  from: 'top' | 'bottom';
  className: string;
}

const leavingTime = 200;

const Place = observer(function Place({ place, from, className }: PlaceProps) {
  const { shown } = place;
  const [drawn, setDrawn] = useState(shown);
  if (shown && shown !== drawn) setDrawn(shown);
  useEffect(() => {
    if (shown) return undefined;
    const timer = setTimeout(() => setDrawn(undefined), leavingTime);
    return () => clearTimeout(timer);
  }, [shown]);

  const box = useRef<HTMLDivElement>(null);
  const { layers } = navigator;
  useLayoutEffect(
    () => (drawn && box.current ? keepClear(box.current, from) : undefined),
    [drawn, from, layers],
  );

  useEffect(
    () => (shown && box.current ? closeByTap(box.current, () => place.hide()) : undefined),
    [shown, place],
  );

  return (
    <div
      ref={box}
      role="status"
      // Without `aria-live`, screen readers would skip the message while a dialog is open.
      aria-live="polite"
      data-message
      className={`pointer-events-none fixed z-50 flex justify-center ${className}`}
    >
      {drawn && (
        <div
          key={drawn.id}
          className={`max-w-full pointer-fine:pointer-events-auto message-from-${from} ${shown ? '' : 'message-leaves'}`}
        >
          {drawn.content}
        </div>
      )}
    </div>
  );
});

const userEvents = ['wheel', 'touchmove', 'keydown'] as const;

/** Moves a message so that it covers no buttons or fields. Stops once the user scrolls or presses a key. */
function keepClear(box: HTMLElement, from: 'top' | 'bottom') {
  const place = () => {
    box.style.translate = `0 ${freeTop(box, from) - box.offsetTop}px`;
  };
  place();
  // Places the message again every 100 ms, because a page or sheet may still be sliding in.
  const timer = setInterval(place, 100);
  const stop = () => clearInterval(timer);
  for (const each of userEvents) addEventListener(each, stop, { capture: true, passive: true });
  return () => {
    stop();
    for (const each of userEvents) removeEventListener(each, stop, true);
  };
}

/**
 * Closes a message when the user taps it. Listens to the whole window, because on phones messages let touches
 * through, so that the user can scroll the page below.
 */
function closeByTap(box: HTMLElement, close: () => void) {
  const take = (event: MouseEvent) => {
    const { type, detail, clientX: x, clientY: y, target } = event;
    const card = box.firstElementChild?.getBoundingClientRect();
    const isOnCard = card && x >= card.left && x <= card.right && y >= card.top && y <= card.bottom;
    // Ignores the second tap of a double tap (`detail` is 2), since the first one may have opened the
    // message.
    const isOnItsButton = target instanceof Element && box.contains(target.closest('button'));
    if (!isOnCard || detail !== 1 || isOnItsButton) return;
    event.preventDefault();
    event.stopPropagation();
    if (type === 'click') close();
  };
  // Blocks `mousedown` too, or a field below the message would get the focus.
  for (const type of ['mousedown', 'click'] as const) addEventListener(type, take, true);
  return () => {
    for (const type of ['mousedown', 'click'] as const) removeEventListener(type, take, true);
  };
}

type ToasterMessageType = 'success' | 'error' | 'info';

const badges = {
  success: { Icon: Check, color: 'bg-success' },
  error: { Icon: X, color: 'bg-danger' },
  info: { Icon: Info, color: 'bg-info' },
};

interface MessageCardProps {
  message: string;
  title?: string | undefined;
  type?: ToasterMessageType | undefined;
  action?: { label: string; run: () => void } | undefined;
}

/** Callbacks that keep the message open while the pointer or the focus is on its button. */
interface Holding {
  hold: () => void;
  letGo: () => void;
}

function MessageCard({ message, title, type = 'error', action, hold, letGo }: MessageCardProps & Holding) {
  const { Icon, color } = badges[type];
  const before = useRef<HTMLElement>(null);
  const leave = ({ currentTarget }: SyntheticEvent) => {
    if (!currentTarget.matches(':hover, :focus')) letGo();
  };
  return (
    <div className="text-default shadow-panel flex items-start gap-2.5 rounded-[7px] bg-[#393f47] px-5 py-3.5 text-white">
      <span className={`mt-0.5 grid size-5 shrink-0 place-items-center rounded-[3px] ${color}`}>
        <Icon size={14} strokeWidth={3} aria-hidden />
      </span>
      <div className="min-w-0">
        {title && <p className="line-clamp-3 font-medium">{title}</p>}
        <p className="line-clamp-3 text-white/85">{message}</p>
      </div>
      {action && (
        <button
          type="button"
          onClick={({ detail }) => {
            action.run();
            // After a key press (`detail` is 0), returns the focus to where it was, because this button
            // disappears.
            if (detail === 0) before.current?.focus();
          }}
          onFocus={({ relatedTarget }) => {
            before.current = relatedTarget as HTMLElement | null;
            hold();
          }}
          onPointerEnter={hold}
          onBlur={leave}
          onPointerLeave={leave}
          className="pointer-events-auto -my-3 -me-3 min-h-11 shrink-0 self-center px-3 font-medium underline underline-offset-4"
        >
          {action.label}
        </button>
      )}
    </div>
  );
}

interface MessageOptions extends Omit<MessageCardProps, 'message'> {
  /** Time until the message disappears. By default 5 s if it has a button, else long enough to read it. */
  seconds?: number;
  /** Shows the message in a separate place, so that it doesn't replace one that is still visible. */
  toast?: boolean;
}

const readingTime = (message: string) => Math.min(7, Math.max(2, message.length / 15));

/** Shows a short message that disappears by itself: an error, unless `type` says otherwise. */
export function showMessage(message: string | undefined, options: MessageOptions = {}) {
  if (!message) return;
  const { action, seconds = action ? 5 : readingTime(message), toast = false, ...card } = options;
  const place = toast ? toastPlace : snackBarPlace;
  const run = () => {
    place.hide();
    action?.run();
  };
  place.show(
    <MessageCard
      message={message}
      action={action && { ...action, run }}
      hold={() => place.hold()}
      letGo={() => place.letGo()}
      {...card}
    />,
    seconds * 1000 + (toast ? 250 : 0),
  );
}
