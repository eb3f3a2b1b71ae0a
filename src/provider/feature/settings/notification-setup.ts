import { observableRef } from 'mobx';

import type { Writable } from '#/shared/form/draft';
import { integer, many, type Of, one, record, text } from '#/shared/records/record';
import { isFoundIn } from '#/ui/fields/search-text';

export const channels = ['notification', 'sms', 'email'] as const;
export type Channel = (typeof channels)[number];

const Value = record({ notification: integer, sms: integer, email: integer });

/** A kind of notification, and the channels by which it is sent. */
export const NotificationSetup = record({
  id: text,
  title: text,
  subTitle: text,
  key: text,
  /**
   * Whether Morvane sends notifications by each channel, such as SMS: 1 is yes, any other number is no.
   * Absent channels aren't offered.
   */
  value: one(Value),
  /** The provider's choice for each channel, if there is one. */
  providerNotifications: one(record({ value: one(Value) })),
});
export type NotificationSetup = Of<typeof NotificationSetup>;

export const NotificationSetups = many(NotificationSetup);

/** The provider's choice of channels for each kind of notification. */
export class NotificationChoices implements Writable {
  @observableRef accessor topics: readonly NotificationSetup[];

  constructor(private readonly stored: readonly NotificationSetup[]) {
    this.topics = stored;
  }

  toggle(topic: NotificationSetup, channel: Channel) {
    const value = { ...topic.providerNotifications?.value, [channel]: isOn(topic, channel) ? 0 : 1 };
    const changed = { ...topic, providerNotifications: { value } };
    this.topics = this.topics.map((one) => (one === topic ? changed : one));
  }

  matching(search: string) {
    return this.topics.filter(({ title, subTitle, key }) =>
      search.trim() ? isFoundIn(search, title, subTitle, key?.replaceAll('_', ' ')) : true,
    );
  }

  /** Returns all choices except unchanged ones that don't match the search. */
  bodyFor(search: string) {
    const shown = this.matching(search);
    const sent = this.topics.filter((topic) => shown.includes(topic) || !this.stored.includes(topic));
    const rows = sent.flatMap((topic) => {
      const { id, value, providerNotifications } = topic;
      const chosen = channels.flatMap((channel) => {
        const offered = value?.[channel];
        if (offered === undefined) return [];
        return [[channel, String(providerNotifications?.value?.[channel] ?? offered)] as const];
      });
      return id && chosen.length > 0 ? [[id, Object.fromEntries(chosen)] as const] : [];
    });
    return { notifications: Object.fromEntries(rows) };
  }

  says({ notifications }: ReturnType<NotificationChoices['bodyFor']>) {
    const now = this.bodyFor('').notifications;
    return Object.entries(notifications).every(
      ([id, value]) => JSON.stringify(value) === JSON.stringify(now[id]),
    );
  }

  /** The chosen channels, by the id of the kind of notification. */
  get written() {
    return this.bodyFor('').notifications;
  }

  restore(changes: Readonly<Record<string, unknown>>) {
    this.topics = this.topics.map((topic) => {
      const value = Value.read(changes[topic.id ?? '']);
      return value ? { ...topic, providerNotifications: { value } } : topic;
    });
  }
}

export const isOn = ({ value, providerNotifications }: NotificationSetup, channel: Channel) =>
  value?.[channel] === 1 && (providerNotifications?.value?.[channel] ?? 1) === 1;
