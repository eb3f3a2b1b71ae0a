/*
 * Lets the provider choose, topic by topic, through which channels notifications go out, with one
 * tab for the provider and one for the servicemen. The search text lives in the screen and is
 * passed down to both tabs. Each tab has its own draft of choices, and the topic list filters
 * these by the search. A tap on a checkbox changes the choices object, which the observer
 * components follow. The search also goes along when saving, because it helps decide which topics
 * are sent.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { DraftForm } from '#/shared/form/draft-form';
import { useDraft } from '#/shared/form/use-draft';
import { CheckBox } from '#/ui/fields/check-box';
import { SearchField } from '#/ui/fields/search-field';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { TabPages } from '#/ui/tabs/tab-pages';
import { t, type TextKey } from '#/ui/texts';

import {
  type Channel,
  channels,
  isOn,
  type NotificationChoices,
  type NotificationSetup,
} from './notification-setup';
import { type Hearer, PvNotificationSetupController } from './pv-notification-setup-controller';

/** Channels (push, SMS, e-mail) for each kind of notification to the provider and the servicemen. */
export default observer(function NotificationSettingScreen() {
  const [search, setSearch] = useState('');
  return (
    <Screen title={t('notification_channel')} bare width={720}>
      <div className="bg-card desktop:mt-6 desktop:rounded-t-xl px-4 pt-3">
        <SearchField
          value={search}
          onChange={setSearch}
          placeholder={t('search_by_topic')}
          className="mx-auto max-w-[720px]"
        />
      </div>
      <TabPages
        label={t('notification_channel')}
        className="desktop:*:first:rounded-b-xl desktop:*:first:border-b-0"
        pages={[
          {
            value: 'provider',
            label: t('notification_for_you'),
            view: <Topics hearer="provider" search={search} />,
          },
          {
            value: 'serviceman',
            label: t('servicemen'),
            view: <Topics hearer="serviceman" search={search} />,
          },
        ]}
      />
    </Screen>
  );
});

const Topics = observer(function Topics({ hearer, search }: { hearer: Hearer; search: string }) {
  const setup = find(PvNotificationSetupController);
  // The name of the draft contains the hearer, so that the drafts of the two tabs don't share one
  // name.
  const draft = useDraft(`notifications for ${hearer}`, () => setup.begin(hearer), { edits: true });
  return (
    <DraftForm
      draft={draft}
      send={(choices) => setup.updateNotificationSetup(hearer, choices, search)}
      button={t('save')}
    >
      {(choices) => <TopicList choices={choices} search={search} />}
    </DraftForm>
  );
});

const TopicList = observer(function TopicList({
  choices,
  search,
}: {
  choices: NotificationChoices;
  search: string;
}) {
  // A search that is blank or has nothing but spaces gives all topics, so the empty view then
  // means that there are no topics at all.
  const topics = choices.matching(search);
  if (topics.length === 0) return <EmptyView title={t('no_such_topic')} />;
  // The id serves as the key because a toggle replaces the topic object with a changed copy. The
  // id stays the same, so React keeps the item in place.
  return topics.map((topic) => <NotificationItemWidget key={topic.id} choices={choices} topic={topic} />);
});

const labels: Record<Channel, TextKey> = { notification: 'push_notification', sms: 'sms', email: 'email' };

interface ItemProps {
  choices: NotificationChoices;
  topic: NotificationSetup;
}

const NotificationItemWidget = observer(function NotificationItemWidget({ choices, topic }: ItemProps) {
  const toggle = (channel: Channel) => {
    // The platform's own value decides whether the provider may choose. With 1 the choice flips;
    // with 0 the checkbox is still shown, but it stays off and a message explains why. An absent
    // channel has no checkbox, so it never gets here.
    if (topic.value?.[channel] === 1) choices.toggle(topic, channel);
    else showMessage(t('this_option_is_disabled_from_admin'), { type: 'info', toast: true });
  };
  return (
    <fieldset className="card p-4">
      <legend className="float-left w-full font-medium">{topic.title}</legend>
      <p className="text-hint clear-both">{topic.subTitle}</p>
      <div className="mt-1 -mb-1.5 flex flex-wrap gap-x-6">
        {channels.map(
          (channel) =>
            topic.value?.[channel] !== undefined && (
              <CheckBox key={channel} checked={isOn(topic, channel)} onChange={() => toggle(channel)}>
                {t(labels[channel])}
              </CheckBox>
            ),
        )}
      </div>
    </fieldset>
  );
});
