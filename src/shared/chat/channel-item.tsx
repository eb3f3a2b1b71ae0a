/*
 * Draws one chat row from nothing but its id, along with the skeleton that stands in for it. The
 * row looks the chat up in the shared `ChatInbox`, splits its members into the user and the other
 * person, and derives the unread mark and the read ticks from their two `isRead` flags. As an
 * observer it redraws when the inbox replaces that chat.
 */
import { CheckCheck } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { side } from '#/shared/side/side';
import { readInstant } from '#/shared/time/read';
import { showDayAndTime } from '#/shared/time/show';
import { Chip } from '#/ui/chip';
import { PageLink } from '#/ui/page-link';
import { find } from '#/ui/registry';
import { Skeleton, TextSkeleton } from '#/ui/status/skeleton';
import { t } from '#/ui/texts';

import { isLastOwn, summaryOf } from './channel-summary';
import { ChatInbox } from './chat-inbox';
import { isAdministration, membersOf, nameOf } from './peer';
import { PeerPicture } from './peer-picture';

/** A row of the inbox: the other person, the last message, and whether it has been read. */
export const ChannelItem = observer(function ChannelItem({ id }: { id: string }) {
  // Read from the map instead of taking a list item as a prop: `markRead` puts a new object into
  // this map and leaves the lists alone, so a row built from a list item would stay highlighted.
  const channel = find(ChatInbox).channels.get(id);
  const members = channel && membersOf(channel);
  if (!members) return null;
  const { own, peer } = members;
  // Only an explicit `false` counts as unread. With a missing flag the row is not highlighted, and
  // `wasSeen` is false as well.
  const isUnread = own.isRead === false;
  const summary = summaryOf(channel);
  // Needs both flags: own true and peer false gives the pale "delivered" tick, both true gives the
  // accent "read" tick.
  const wasSeen = own.isRead === true && peer.isRead === true;
  return (
    <PageLink
      to={side().pages.chat({ channelId: id })}
      className={`card card-link flex gap-3 p-3 ${isUnread ? 'outline-accent/40 bg-[color-mix(in_srgb,var(--accent)_9%,var(--card))] outline-1 -outline-offset-1' : ''}`}
    >
      <PeerPicture user={peer.user} className="size-12" />
      <span className="min-w-0 flex-1">
        <span className="flex items-center gap-2">
          <b className="text-large min-w-0 truncate font-bold">{nameOf(peer.user)}</b>
          {isAdministration(peer.user) && (
            <span className="shrink-0">
              <Chip tone="brand">{t('support_team')}</Chip>
            </span>
          )}
          {isUnread && (
            <span className="bg-accent ms-auto size-2.5 shrink-0 rounded-full">
              <span className="sr-only">{t('new_messages')}</span>
            </span>
          )}
        </span>
        {summary && (
          <span className="flex items-center gap-1.5">
            <span className={`min-w-0 truncate ${isUnread ? 'font-medium' : 'text-hint'}`}>{summary}</span>
            {isLastOwn(channel) && (
              <CheckCheck
                size={18}
                aria-label={t(wasSeen ? 'message_read' : 'message_delivered')}
                className={`shrink-0 ${wasSeen ? 'text-accent' : 'text-hint/70'}`}
              />
            )}
          </span>
        )}
        <span lang="en" dir="ltr" className="text-small text-hint block text-end">
          {showDayAndTime(readInstant(peer.updatedAt))}
        </span>
      </span>
    </PageLink>
  );
});

/**
 * Copies the row's card, gap, picture size and three lines of text. Change both together, or the
 * list shifts when real rows replace the skeletons.
 */
export const ChannelSkeleton = () => (
  <div className="card flex gap-3 p-3">
    <Skeleton className="size-12 rounded-full" />
    <div className="flex-1">
      <TextSkeleton className="text-large w-1/2" />
      <TextSkeleton className="w-4/5" />
      <TextSkeleton className="text-small ms-auto w-1/3" />
    </div>
  </div>
);
