import { Check, Info, X } from 'lucide-react';
import { observableRef } from 'mobx';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { createPortal } from 'react-dom';

import { atStart } from '#/platform/process';

interface Shown {
  id: number;
  content: ReactNode;
}

/** A place for one short message at a time; a new one takes the place of the old. */
export class MessagePlace {
  @observableRef accessor shown: Shown | undefined;
  private timer: ReturnType<typeof setTimeout> | undefined;
  private count = 0;

  show(content: ReactNode, milliseconds: number) {
    this.hide();
    this.shown = { id: ++this.count, content };
    this.timer = setTimeout(() => this.hide(), milliseconds);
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
export function Messages() {
  return createPortal(
    <>
      <Place
        place={bannerPlace}
        className="fixed inset-x-3 top-[calc(var(--safe-top)+8px)] z-50"
        moves="message-from-top"
      />
      {/* Both may show at once: on a phone one above the other. */}
      <div className="pointer-events-none fixed inset-x-4 bottom-[calc(var(--safe-bottom)+var(--bar,0px)+10px)] z-50 flex flex-col-reverse gap-2">
        <Place
          place={snackBarPlace}
          className="desktop:fixed desktop:top-24 desktop:end-[max(20px,calc((100vw-1200px)/2))] desktop:max-w-[600px]"
          moves="message-from-bottom"
        />
        <Place
          place={toastPlace}
          className="pb-1.5"
          moves="message-from-bottom"
          onClick={() => toastPlace.hide()}
        />
      </div>
    </>,
    document.body,
  );
}

interface PlaceProps {
  place: MessagePlace;
  className: string;
  moves: string;
  onClick?: () => void;
}

const Place = observer(function Place({ place, className, moves, onClick }: PlaceProps) {
  const { shown } = place;
  return (
    // Without `aria-live` an open dialog would hide it from the screen reader.
    <div role="status" aria-live="polite" className={`pointer-events-none flex justify-center ${className}`}>
      {shown && (
        // A tap only takes the message away sooner; it leaves by itself.
        // oxlint-disable-next-line jsx-a11y/click-events-have-key-events, jsx-a11y/no-static-element-interactions
        <div key={shown.id} className={`pointer-events-auto max-w-full ${moves}`} onClick={onClick}>
          {shown.content}
        </div>
      )}
    </div>
  );
});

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

/** The dark card of every message in the app. */
function MessageCard({ message, title, type = 'error', action }: MessageCardProps) {
  const { Icon, color } = badges[type];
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
          onClick={action.run}
          className="-my-3 -me-3 min-h-11 shrink-0 self-center px-3 font-medium underline underline-offset-4"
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
    <MessageCard message={message} {...card} action={action && { ...action, run }} />,
    seconds * 1000 + (toast ? 250 : 0),
  );
}
