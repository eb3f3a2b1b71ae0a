/*
 * Shows a single chat at full page height: the other person in the title, then the booking strip,
 * the messages and the field for writing. All of these parts share one `Conversation` object,
 * which `ConversationController` keeps per chat id. The chat is followed only while its page is on
 * top. Without an id, an empty view is shown instead.
 */
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { SharedImages } from '#/shared/images/pictures';
import { CallButton } from '#/shared/phone/call-button';
import { phoneText } from '#/shared/phone/phone-text';
import { side } from '#/shared/side/side';
import { useBackPress, useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { PageLink } from '#/ui/page-link';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { Skeleton, TextSkeleton } from '#/ui/status/skeleton';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { BookingChip } from './booking-chip';
import { chatRules } from './chat-rules';
import type { Conversation } from './conversation';
import { ConversationController } from './conversation-controller';
import { MessageArea } from './message-area';
import { nameOf } from './peer';
import { PeerPicture } from './peer-picture';
import { SendMessage } from './send-message';

export default observer(function ConversationDetailsScreen({ channelId = '' }: { channelId?: string }) {
  // The key remounts `Chat` when the id changes, so no component state carries over from one chat
  // to another. The `Conversation` itself survives this in the controller's map.
  if (channelId)
    return <Chat key={channelId} conversation={find(ConversationController).conversation(channelId)} />;
  return (
    <Screen title={t('chat')}>
      <EmptyView picture={SharedImages.emptyConversation} title={t('you_dont_have_any_conversation_yet')} />
    </Screen>
  );
});

interface ChatProps {
  conversation: Conversation;
}

const Chat = observer(function Chat({ conversation }: ChatProps) {
  // Follow the chat only while no page covers it, so that messages that arrive meanwhile stay unread.
  const shows = useLayer() === navigator.topPage;
  // What `follow` returns becomes the effect's cleanup, which React runs when another page covers
  // the chat, when the conversation changes and on unmount.
  useEffect(() => (shows ? conversation.follow() : undefined), [conversation, shows]);

  // If the chat is the first page, there is nothing to return to, so the list of chats replaces
  // it.
  const goBack = () => {
    if (navigator.canGoBack) navigator.pressBack();
    else navigator.replaceAll(side().pages.chats({}));
  };
  useBackPress(() => {
    // On phones, the back button opens the list of chats if there is no page to go back to.
    if (navigator.canGoBack || layout.isDesktop) return false;
    // `canGoBack` is false at this point, so `goBack` takes its `replaceAll` branch and doesn't
    // call `pressBack` from within a back press.
    goBack();
    return true;
  });

  const { peer, provider, bookingId, isKnown } = conversation;
  // Until the peer is known, and when the rules hide a customer's number, the result is `{}`:
  // `shown` becomes '' and the title leaves out the phone line, while `called` stays undefined.
  const { shown = '', called } = peer ? chatRules().phonesOf(peer, provider) : {};
  return (
    <Screen
      bare
      width={720}
      title={<Peer conversation={conversation} phone={shown} />}
      name={(isKnown && nameOf(peer)) || t('chat')}
      back={goBack}
      actions={<CallButton round phone={called} name={nameOf(peer)} />}
    >
      {/* The absolute position makes the chat as high as the page, so that only its messages scroll. */}
      <div className="relative flex-1 [@media(height<340px)]:min-h-60">
        <div className="desktop:border-x border-line bg-page absolute inset-0 flex flex-col">
          {bookingId && <BookingChip key={bookingId} id={bookingId} />}
          <MessageArea conversation={conversation} />
          <SendMessage conversation={conversation} />
        </div>
      </div>
    </Screen>
  );
});

/**
 * Goes through three states: a skeleton while the chat is unknown, the plain word for a chat if it
 * wasn't found, and otherwise the person with picture, name and phone.
 */
const Peer = observer(function Peer({ conversation, phone }: ChatProps & { phone: string }) {
  const { peer, provider, isKnown, isNotFound } = conversation;
  if (!isKnown) {
    return isNotFound ? (
      t('chat')
    ) : (
      <span className="flex items-center gap-3">
        <Skeleton className="size-9 rounded-full" />
        <TextSkeleton className="w-36" />
      </span>
    );
  }
  // Stays falsy for a peer without a provider id and for a side that has no provider page. The
  // same content is then drawn in a plain span instead of a link.
  const page = provider?.id && side().links.provider?.(provider.id);
  const who = (
    <>
      <PeerPicture user={peer} className="size-9" />
      <span className="min-w-0">
        <span className="block truncate leading-normal">{nameOf(peer)}</span>
        {phone && (
          <span
            dir="ltr"
            className="text-small text-hint block truncate text-start leading-normal font-normal"
          >
            {phoneText(phone)}
          </span>
        )}
      </span>
    </>
  );
  const look = 'flex items-center gap-3';
  return page ? (
    <PageLink to={page} className={look}>
      {who}
    </PageLink>
  ) : (
    <span className={look}>{who}</span>
  );
});
