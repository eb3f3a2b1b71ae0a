/*
 * Draws one chat message: a time label where a pause or a new day calls for it, then a row with
 * text or cards, and attachments below. The neighbours decide how it connects to them: `areJoined`
 * settles the top margin, the flattened corners and whether the other person's picture appears.
 * Taps go to the conversation, which holds the keys of the unfolded times, and each time row looks
 * up its own key there. The cards get a callback that refreshes the conversation.
 */
import { observer } from 'mobx-react-lite';

import { ExtraRequestCard } from '#/shared/booking/extra-request-card';
import { t } from '#/ui/texts';

import { Attachments } from './attachments';
import type { Conversation } from './conversation';
import type { ConversationData } from './conversation-models';
import { CrmOfferCard } from './crm-offer-card';
import { areJoined, labelAbove, timeOf } from './message-times';
import { isOwn, nameOf } from './peer';
import { PeerPicture } from './peer-picture';

interface MessageBubbleProps {
  conversation: Conversation;
  message: ConversationData;
  /** The neighbouring messages: `older` is above, `newer` below. */
  older: ConversationData | undefined;
  newer: ConversationData | undefined;
}

/** A message of the chat. Several texts of one person in a row are drawn as one block. */
export const MessageBubble = observer(function MessageBubble({
  conversation,
  message,
  older,
  newer,
}: MessageBubbleProps) {
  // An offer or extra request takes the place of the text, while files are drawn in either case.
  const { id = '', message: text, offer, extraRequest, conversationFiles: files = [] } = message;
  const own = isOwn(message);
  const label = labelAbove(message, older);
  const joinsOlder = areJoined(message, older);
  // `areJoined` takes the later message first, so this message is now the older one. One person's
  // texts at 10:00 and 10:29 join, but one at 10:30 starts a new block. If a newer text joins, a
  // blank space replaces the picture, which therefore stands only beside the last text of a block.
  const joinsNewer = areJoined(newer, message);
  const reload = () => conversation.refresh();
  // Flattens corners only on the writer's side, the end for own messages and the start for others.
  // These are logical sides, so they swap in right-to-left languages.
  const corners = own
    ? `${joinsOlder ? 'rounded-se-[5px]' : ''} ${joinsNewer ? 'rounded-ee-[5px]' : ''}`
    : `${joinsOlder ? 'rounded-ss-[5px]' : ''} ${joinsNewer ? 'rounded-es-[5px]' : ''}`;
  return (
    <article className={`relative ${joinsOlder ? 'mt-[5px]' : 'mt-3.5'}`}>
      {label && (
        <p dir="ltr" lang="en" className="text-small text-hint pt-1 pb-3.5 text-center">
          {label}
        </p>
      )}
      <span className="sr-only">
        {own ? t('you') : nameOf(message.user ?? conversation.peer)}, <span lang="en">{timeOf(message)}</span>
      </span>
      <div className={`flex items-end gap-2.5 ${own ? 'justify-end' : ''}`}>
        {!own &&
          (joinsNewer ? (
            <span className="w-7.5 shrink-0" />
          ) : (
            <PeerPicture user={message.user ?? conversation.peer} className="size-7.5" />
          ))}
        <div className={`flex max-w-[80%] min-w-0 flex-col ${own ? 'items-end' : 'items-start'}`}>
          {(offer || extraRequest) && (
            <div className="flex w-[280px] max-w-full flex-col gap-2.5">
              {offer && <CrmOfferCard offer={offer} isMine={own} onChanged={reload} />}
              {extraRequest && <ExtraRequestCard request={extraRequest} isMine={own} onAnswered={reload} />}
            </div>
          )}
          {text && !offer && !extraRequest && (
            // A tap shows the time, which screen readers read out anyway. Text in a button couldn't be copied.
            // oxlint-disable-next-line jsx-a11y/click-events-have-key-events, jsx-a11y/no-noninteractive-element-interactions
            <p
              onClick={() => getSelection()?.isCollapsed !== false && conversation.toggleTime(id)}
              className={`rounded-[25px] px-4 py-2 wrap-anywhere whitespace-pre-line ${own ? 'bg-filled text-white' : 'bg-brand/10'} ${corners}`}
            >
              {text}
            </p>
          )}
          <Time conversation={conversation} message={message} of={id} />
          {files.length > 0 && (
            <div className={text ? 'mt-2.5' : ''}>
              <Attachments
                message={message}
                isMine={own}
                onHold={() => conversation.toggleTime(`${id} files`)}
              />
              <Time conversation={conversation} message={message} of={`${id} files`} />
            </div>
          )}
        </div>
      </div>
    </article>
  );
});

interface TimeProps {
  conversation: Conversation;
  message: ConversationData;
  /**
   * Key in `timesShown`: "12" for the time below the text of message 12, "12 files" below its attachments.
   */
  of: string;
}

/** Time of a message, which unfolds below it after a tap. */
const Time = observer(function Time({ conversation, message, of }: TimeProps) {
  // The text exists only while the row is open: on closing it vanishes at once, and the empty row
  // then shrinks.
  const isOpen = conversation.timesShown.has(of);
  return (
    <span
      aria-hidden
      dir="ltr"
      className={`text-small text-hint block overflow-hidden px-2 transition-[height] duration-500 ${isOpen ? 'h-[25px]' : 'h-0'}`}
    >
      <span className="block pt-[5px]">{isOpen && timeOf(message)}</span>
    </span>
  );
});
