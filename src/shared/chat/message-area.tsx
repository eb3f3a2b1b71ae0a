import { ArrowDown } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { type RefObject, useEffect, useLayoutEffect, useRef, useState } from 'react';

import { InOtherRole } from '#/shared/push/in-other-role';
import { morvanePush } from '#/shared/push/push-hub';
import { Announcement } from '#/ui/announcement';
import { Button } from '#/ui/button';
import { scrolling } from '#/ui/motion';
import { Skeleton } from '#/ui/status/skeleton';
import { Spinner } from '#/ui/status/spinner';
import { FailedView } from '#/ui/status/status-views';
import { t } from '#/ui/texts';
import { word } from '#/ui/words';

import { filesInWords } from './channel-summary';
import type { Conversation } from './conversation';
import type { ConversationData } from './conversation-models';
import { MessageBubble } from './message-bubble';
import { OutgoingBubble } from './outgoing-bubble';
import { isOwn, nameOf } from './peer';

interface MessagesProps {
  conversation: Conversation;
}

/** The messages of a chat, with the newest at the bottom. */
export const MessageArea = observer(function MessageArea({ conversation }: MessagesProps) {
  const { messages, outbox } = conversation;
  const box = useRef<HTMLDivElement>(null);
  if (!messages.items) {
    return (
      <div className="flex min-h-0 flex-1 flex-col-reverse overflow-x-clip overflow-y-auto">
        <div className="flex min-h-full shrink-0 flex-col">
          {messages.failed ? (
            <>
              <FailedView reason={messages.reason} retry={() => void conversation.catchUp()} />
              {morvanePush.isAbout(conversation.id) && <InOtherRole />}
            </>
          ) : (
            <MessagesShimmer />
          )}
          {/* Messages that the user has sent before the chat was loaded. */}
          <div className="px-3 pb-2 empty:hidden">
            {outbox.items.map((each) => (
              <OutgoingBubble key={each.key} outgoing={each} outbox={outbox} />
            ))}
          </div>
        </div>
      </div>
    );
  }
  return (
    <div className="relative flex min-h-0 flex-1 flex-col">
      {/* `flex-col-reverse` starts at the bottom, and keeps the scroll position when messages are added. */}
      <div
        ref={box}
        // Focusable, so that the keyboard can scroll a list that has only texts.
        // oxlint-disable-next-line jsx-a11y/no-noninteractive-tabindex
        tabIndex={0}
        role="region"
        aria-label={t('chat')}
        className="flex min-h-0 flex-1 flex-col-reverse overflow-x-clip overflow-y-auto overscroll-contain px-3 py-2 outline-offset-[-3px]"
      >
        <Messages conversation={conversation} items={messages.items} box={box} />
      </div>
      <NewMessages newest={messages.items[0]} box={box} />
      <Announcement of={messages.items[0]?.id ?? ''}>{(before) => newsOf(conversation, before)}</Announcement>
    </div>
  );
});

/** Returns what a screen reader reads out: messages of others that are newer than the one with the id `before`. */
function newsOf({ messages: { items = [] }, peer }: Conversation, before: string) {
  const known = items.findIndex(({ id }) => id === before);
  // If the message with the id `before` is gone, announce only the newest one.
  const fresh = items.slice(0, known < 0 ? 1 : known).toReversed();
  return fresh
    .filter((message) => !isOwn(message))
    .map((message) => inWords({ ...message, user: message.user ?? peer }))
    .join('. ');
}

function inWords({ user, message: text, conversationFiles = [] }: ConversationData) {
  const [file] = conversationFiles;
  const files = file && filesInWords(file.fileType, conversationFiles.length);
  return `${nameOf(user)}: ${text || files || t('new_messages')}`;
}

/** Number of messages that are added to the page at once while the user scrolls up: a few screens. */
const portionSize = 30;

interface DrawnProps extends MessagesProps {
  items: readonly ConversationData[];
  box: RefObject<HTMLDivElement | null>;
}

const Messages = observer(function Messages({ conversation, items, box }: DrawnProps) {
  const { messages, outbox } = conversation;
  // Messages are drawn in portions. `ends` has the id of each portion's oldest message. New messages are
  // added to the newest portion.
  const [ends, setEnds] = useState(() => [endAfter(items, 0)]);
  const top = useRef<HTMLDivElement>(null);
  const portions = portionsOf(items, ends);
  const drawn = portions.at(-1)?.to ?? 0;
  const isAll = drawn === items.length;
  const hasMore = !isAll || messages.hasOlder;
  const waits = messages.loadingOlder || (isAll && messages.failed);

  // Adds messages while the top of the list is near. Each portion needs a new IntersectionObserver, because a
  // running one reports only changes.
  useEffect(() => {
    const end = top.current;
    if (!end || !hasMore || waits) return undefined;
    const observer = new IntersectionObserver(
      (entries) => {
        if (!entries.at(-1)?.isIntersecting) return;
        if (isAll) void messages.loadOlder();
        else setEnds([...ends, endAfter(items, drawn)]);
      },
      { root: box.current, rootMargin: '1200px 0px' },
    );
    observer.observe(end);
    return () => observer.disconnect();
  }, [box, messages, items, ends, drawn, hasMore, isAll, waits]);

  const outgoing = outbox.items.filter(({ hasArrived }) => !hasArrived);
  const known = new Set(items.map(({ id }) => id));
  const last = outgoing.filter(({ after }) => !known.has(after));
  if (drawn + outgoing.length === 0)
    return <p className="text-hint m-auto text-center">{t('no_conversation_yet')}</p>;
  return (
    <div className="shrink-0">
      <div ref={top} className="grid min-h-1 place-items-center">
        {messages.loadingOlder && <Spinner size={24} className="text-accent my-3" />}
        {isAll && messages.hasOlder && messages.failed && !messages.loadingOlder && (
          <span role="alert" className="flex items-center gap-3 py-3">
            <span className="text-hint">{word('more_not_loaded')}</span>
            <Button small look="outlined" onClick={() => void messages.loadOlder()}>
              {word('try_again')}
            </Button>
          </span>
        )}
      </div>
      {portions.toReversed().map(({ from, to, end }) => (
        // The browser skips drawing messages that are far outside the view.
        <div key={end} className="flow-root [contain-intrinsic-height:auto_2000px] [content-visibility:auto]">
          {items
            .slice(from, to)
            .toReversed()
            .flatMap((message, index) => {
              const place = to - 1 - index;
              return [
                <MessageBubble
                  key={message.id}
                  conversation={conversation}
                  message={message}
                  older={items[place + 1]}
                  newer={items[place - 1]}
                />,
                ...outgoing
                  .filter(({ after }) => after !== undefined && after === message.id)
                  .map((each) => <OutgoingBubble key={each.key} outgoing={each} outbox={outbox} />),
              ];
            })}
        </div>
      ))}
      {last.map((each) => (
        <OutgoingBubble key={each.key} outgoing={each} outbox={outbox} />
      ))}
    </div>
  );
});

const endAfter = (items: readonly ConversationData[], drawn: number) =>
  items[Math.min(drawn + portionSize, items.length) - 1]?.id;

/** Splits the messages into groups, the newest first. `ends` has the id of each group's oldest message. */
function portionsOf(items: readonly ConversationData[], ends: readonly (string | undefined)[]) {
  const places = new Map(items.map(({ id }, place) => [id, place + 1]));
  let from = 0;
  return ends
    .map((end) => {
      const portion = { from, to: places.get(end) ?? items.length, end: end ?? 'last' };
      from = portion.to;
      return portion;
    })
    .filter(({ from, to }) => from < to);
}

interface NewMessagesProps {
  newest: ConversationData | undefined;
  box: RefObject<HTMLDivElement | null>;
}

/** Button that appears when others write while the user reads older messages. It scrolls down to the new ones. */
const NewMessages = observer(function NewMessages({ newest, box }: NewMessagesProps) {
  const [isAtEnd, setAtEnd] = useState(true);
  const [seen, setSeen] = useState(newest?.id);
  const isMine = newest !== undefined && isOwn(newest);

  useEffect(() => {
    const element = box.current;
    if (!element) return undefined;
    const look = () => setAtEnd(element.scrollTop > -80);
    element.addEventListener('scroll', look, { passive: true });
    return () => element.removeEventListener('scroll', look);
  }, [box]);
  useLayoutEffect(() => {
    if (isAtEnd || isMine) setSeen(newest?.id);
  }, [isAtEnd, isMine, newest]);

  if (isAtEnd || seen === newest?.id) return null;
  return (
    <button
      type="button"
      onClick={() => box.current?.scrollTo({ top: 0, behavior: scrolling() })}
      className="bg-filled text-on-primary shadow-panel message-from-bottom absolute inset-x-0 bottom-3 mx-auto flex min-h-11 w-fit items-center gap-2 rounded-full px-4 font-medium"
    >
      <ArrowDown size={18} aria-hidden />
      {t('new_messages')}
    </button>
  );
});

const widths = ['w-2/5', 'w-3/5', 'w-1/2', 'w-1/3', 'w-3/5', 'w-2/5', 'w-1/2'];

const MessagesShimmer = observer(function MessagesShimmer() {
  return (
    <div className="flex min-h-0 flex-1 flex-col justify-end gap-4 overflow-hidden p-3">
      <output className="sr-only">{word('loading')}</output>
      {widths.map((width, index) => (
        <div
          // oxlint-disable-next-line react/no-array-index-key
          key={index}
          className={`flex items-end gap-2.5 ${index % 2 ? 'justify-end' : ''}`}
        >
          {index % 2 === 0 && <Skeleton className="size-7.5 rounded-full" />}
          <Skeleton className={`h-10 rounded-[25px] ${width}`} />
        </div>
      ))}
    </div>
  );
});
