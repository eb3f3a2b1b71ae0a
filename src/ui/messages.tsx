import { Check, Info, X } from 'lucide-react';
import { observableRef } from 'mobx';
import { observer } from 'mobx-react-lite';
import { type ReactNode, type SyntheticEvent, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { createPortal } from 'react-dom';

import { atStart } from '#/platform/process';
import { freeRoom } from '#/ui/panels/free-room';

import { navigator } from './navigator';
import { layout } from './width';

interface Shown {
  id: number;
  content: ReactNode;
}

/** A place for one short message at a time; a new one takes the place of the old. */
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

  /** Keeps what shows until it is let go. */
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

/** Always there, above dialogs: a message must show even when the network is gone. */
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
  /** The edge of the window that its messages come from. */
  from: 'top' | 'bottom';
  className: string;
}

const farewell = 200;

const Place = observer(function Place({ place, from, className }: PlaceProps) {
  const { shown } = place;
  const [drawn, setDrawn] = useState(shown);
  if (shown && shown !== drawn) setDrawn(shown);
  useEffect(() => {
    if (shown) return undefined;
    const timer = setTimeout(() => setDrawn(undefined), farewell);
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
      // Without it an open dialog would hide the message from the screen reader.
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

const hands = ['wheel', 'touchmove', 'keydown'] as const;

/** Holds a message where it covers nothing that can be tapped. What the user scrolls may pass below it. */
function keepClear(box: HTMLElement, from: 'top' | 'bottom') {
  const place = () => {
    box.style.translate = `0 ${freeRoom(box, from) - box.offsetTop}px`;
  };
  place();
  // Pages and sheets take a moment to arrive, and a form scrolls to what is missing.
  const timer = setInterval(place, 100);
  const stop = () => clearInterval(timer);
  for (const each of hands) addEventListener(each, stop, { capture: true, passive: true });
  return () => {
    stop();
    for (const each of hands) removeEventListener(each, stop, true);
  };
}

/** Closes a message by a tap on it. On phones that hits what lies below, since a finger on a message scrolls the page. */
function closeByTap(box: HTMLElement, close: () => void) {
  const take = (event: MouseEvent) => {
    const { type, detail, clientX: x, clientY: y, target } = event;
    const card = box.firstElementChild?.getBoundingClientRect();
    const isOnCard = card && x >= card.left && x <= card.right && y >= card.top && y <= card.bottom;
    // The second tap of a double tap was for what has brought the message.
    const isOnItsButton = target instanceof Element && box.contains(target.closest('button'));
    if (!isOnCard || detail !== 1 || isOnItsButton) return;
    event.preventDefault();
    event.stopPropagation();
    if (type === 'click') close();
  };
  // A field below would take the focus at `mousedown`.
  for (const type of ['mousedown', 'click'] as const) addEventListener(type, take, true);
  return () => {
    for (const type of ['mousedown', 'click'] as const) removeEventListener(type, take, true);
  };
}

/** The kinds of message, each with its badge. */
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
  /** What the user can do about it. */
  action?: { label: string; run: () => void } | undefined;
}

/** It stays while somebody is on its button. */
interface Holding {
  hold: () => void;
  letGo: () => void;
}

/** The dark card of every message in the app. */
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
            // By keyboard: the focus would go with the message.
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
  /** How long it stays; left out, 2 seconds or what it takes to read it. */
  seconds?: number;
  /** A toast lies nearer to the middle, and may show beside a snack bar. */
  toast?: boolean;
}

const readingTime = (message: string) => Math.min(7, Math.max(2, message.length / 15));

/** Tells the user something in a sentence that goes away by itself. */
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
