/*
 * Draws the inbox from the shared `ChatInbox`, which holds the tab, the search text and the
 * results. Typing only changes the text; submitting it sets `results`, and their presence decides
 * whether the found chats or the tab's normal list appear. Clearing the search or pressing back
 * removes them again. Rows get just an id and read the chat from the inbox's map.
 */
import { Tag } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { Loaded } from '#/shared/api/loaded';
import { SharedImages } from '#/shared/images/pictures';
import { side } from '#/shared/side/side';
import { SearchField } from '#/ui/fields/search-field';
import { useBackPress } from '#/ui/layer';
import { MoreList } from '#/ui/lists/more-list';
import { PageLink } from '#/ui/page-link';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { Skeletons } from '#/ui/status/skeleton';
import { Tabs } from '#/ui/tabs/tabs';
import { t } from '#/ui/texts';

import { ChannelItem, ChannelSkeleton } from './channel-item';
import { ChatInbox } from './chat-inbox';
import { chatRules, peerGroupNames } from './chat-rules';

/** The list of chats: the support team's on top, the others in a tab for each kind of person. */
export const Inbox = observer(function Inbox({ back }: { back: boolean }) {
  const inbox = find(ChatInbox);
  const { adminChannelId, tab, results, searchText } = inbox;
  const offers = side().links.offers?.();
  // True only while no list has items or a failure. As soon as one of the lists has answered or
  // failed, the placeholder disappears, even if there is no support chat to take its place.
  const isFirst = Object.values(inbox.lists).every(({ items, failed }) => !items && !failed);
  // The inbox comes from the registry and not from this component, so an earlier visit may have
  // left a search or another tab behind. `endSearch` resets both before the lists are loaded.
  useEffect(() => {
    inbox.endSearch();
    void inbox.load();
  }, [inbox]);
  // During a search, the first back press only closes the search. Without one, the handler
  // declines the press.
  useBackPress(() => {
    if (!results) return false;
    inbox.endSearch();
    return true;
  });

  return (
    <Screen
      cards
      width={720}
      title={t('inbox')}
      back={back}
      actions={
        offers && (
          <PageLink to={offers} className="button button-plain">
            <Tag size={18} aria-hidden />
            {t('crm_my_offers')}
          </PageLink>
        )
      }
      onRefresh={() => inbox.load()}
    >
      <SearchField
        value={searchText}
        placeholder={t('search_chats')}
        onChange={(text) => inbox.write(text)}
        onSearch={(text) => void inbox.search(text)}
        onClear={() => inbox.endSearch()}
      />
      {adminChannelId ? (
        <div className="mt-3">
          <ChannelItem id={adminChannelId} />
        </div>
      ) : (
        // Placeholder for the chat with the support team, which is loaded together with the first list.
        isFirst && (
          <Skeletons count={1} className="mt-3">
            <ChannelSkeleton />
          </Skeletons>
        )
      )}
      <Tabs
        label={t('inbox')}
        value={tab}
        onChange={(kind) => {
          inbox.tab = kind;
          // Search results cover all kinds of people at once, so changing tabs during a search
          // merely filters them again. Otherwise the chosen list is loaded anew.
          if (!results) void inbox.loadList(kind);
        }}
        tabs={chatRules().peers.map((kind) => ({
          value: kind,
          label: t(peerGroupNames[kind]),
          count: inbox.countOf(kind),
        }))}
        className="mt-2 mb-3"
      />
      {results ? <Results key={tab} /> : <Channels key={tab} />}
    </Screen>
  );
});

const placeholder = (
  <Skeletons className="flex flex-col gap-2">
    <ChannelSkeleton />
  </Skeletons>
);

const Channels = observer(function Channels() {
  const { lists, tab } = find(ChatInbox);
  // `lists` is typed as partial, so the entry may be undefined, and then nothing is drawn.
  const list = lists[tab];
  return (
    list && (
      <MoreList
        list={list}
        gap={8}
        keyOf={({ id = '' }) => id}
        row={({ id = '' }) => <ChannelItem id={id} />}
        placeholder={placeholder}
        empty={
          <EmptyView
            picture={SharedImages.emptyConversation}
            title={t('you_dont_have_any_conversation_yet')}
          />
        }
      />
    )
  );
});

const Results = observer(function Results() {
  const inbox = find(ChatInbox);
  const { results, tab } = inbox;
  return (
    results && (
      <Loaded load={results} placeholder={placeholder}>
        {() => {
          // `search` stores the chats it finds in `channels` while reading the answer, which is
          // why `ChannelItem` can look them up by id here.
          const found = inbox.resultsOf(tab);
          // `search` moves to a tab with matches if the current one has none. This view therefore
          // appears when nothing matched at all, or when the user picks a tab without matches.
          if (found.length === 0)
            return <EmptyView picture={SharedImages.emptyConversation} title={t('no_chat_found')} />;
          return (
            <ul className="flex flex-col gap-2">
              {found.map(({ id = '' }) => (
                <li key={id}>
                  <ChannelItem id={id} />
                </li>
              ))}
            </ul>
          );
        }}
      </Loaded>
    )
  );
});

export default function ConversationListScreen() {
  return <Inbox back />;
}
