import { observable } from 'mobx';

import { onConnectivity } from '#/platform/connectivity';
import { onResumed } from '#/platform/life-cycle';
import { network } from '#/platform/network';
import { atStart } from '#/platform/process';
import { news } from '#/shared/news/news';
import { integer, record, text } from '#/shared/records/record';
import type { Role } from '#/shared/session/opening';
import { RunningRole } from '#/shared/session/running-role';
import { morvaneSession } from '#/shared/session/session';
import { find } from '#/ui/registry';

import { decode, RealtimeClient } from './realtime-client';
import { RealtimeContract, RealtimeEvent } from './realtime-event';

const Settings = record({
  driver: text,
  key: text,
  host: text,
  port: integer,
  scheme: text,
  authEndpoint: text,
});
const drivers = ['reverb', 'pusher', 'soketi'];

export interface RealtimeConfig {
  address: string;
  /** URL that authorises joining a channel. Undefined for the default URL on the app's own server. */
  authEndpoint: string | undefined;
}

export const RealtimeConfig = {
  /** Reads the "realtime" block of the configuration. Returns undefined if it can't be used. */
  tryParse(block: unknown): RealtimeConfig | undefined {
    const settings = Settings.fromJson(block);
    const key = settings.key?.trim();
    const host = settings.host?.trim();
    if (!key || !host || !drivers.includes(settings.driver?.toLowerCase() ?? 'reverb')) return undefined;
    const secure = ['https', 'wss'].includes(settings.scheme?.toLowerCase() ?? 'https');
    const place = `${secure ? 'wss' : 'ws'}://${host}:${settings.port || (secure ? 443 : 80)}`;
    const address = `${place}/app/${encodeURIComponent(key)}?protocol=7&client=morvane&version=1.0`;
    return { address, authEndpoint: safeEndpoint(settings.authEndpoint?.trim()) };
  },
};

/**
 * Returns the URL only if it is safe to send the token there: by https, to the app's own server, or to this
 * computer.
 */
function safeEndpoint(address = '') {
  try {
    const { protocol, hostname, origin } = new URL(address);
    const isLocal = ['localhost', '127.0.0.1', '[::1]'].includes(hostname);
    return protocol === 'https:' || origin === network.origin || (protocol === 'http:' && isLocal)
      ? address
      : undefined;
  } catch {
    return undefined;
  }
}

const sameEventWithin = 3000;

/** Receives events from the server, and passes them to the running role app. */
export class MorvaneRealtime {
  private config: RealtimeConfig | undefined;
  /** The signed-in account's id, known once its data has been loaded. */
  @observable accessor userId: string | undefined;
  private providerId: string | undefined;
  /** Number of open components that show a conversation, by the conversation's id. */
  private readonly conversations = new Map<string, number>();
  private readonly client = new RealtimeClient(
    (...event) => this.receive(...event),
    () => {
      for (const kind of ['chat', 'booking', 'notification', 'crm', 'post'] as const) news.tell(kind, {});
    },
    () => news.tell('line', {}),
  );
  /** Events of the last seconds with their channels, since the same event may come on two channels. */
  private readonly recent = new Map<string, { time: number; channels: Set<string> }>();

  /**
   * Opens the realtime connection with the settings in the "realtime" block of the configuration. If they
   * can't be used, there is no connection.
   */
  configure(block: unknown) {
    this.config = RealtimeConfig.tryParse(block);
    this.sync();
  }

  setIdentity({ userId, providerId }: { userId?: string | undefined; providerId?: string | undefined }) {
    this.userId = userId;
    this.providerId = providerId;
    if (userId) morvaneSession.setUserId(userId);
    this.sync();
  }

  /** Passes the server's events to the app of the given role from now on. */
  registerMode(role: Role, onEvent: (event: RealtimeEvent) => void) {
    Object.assign(find(RunningRole), { role, onEvent });
    this.sync();
  }

  watchConversation(id: string | undefined) {
    if (id) this.conversations.set(id, (this.conversations.get(id) ?? 0) + 1);
    this.sync();
  }

  unwatchConversation(id: string | undefined) {
    const others = (this.conversations.get(id ?? '') ?? 1) - 1;
    if (id && others > 0) this.conversations.set(id, others);
    else if (id) this.conversations.delete(id);
    this.sync();
  }

  /** Closes the connection and forgets the account, until the next sign-in. */
  reset() {
    this.userId = undefined;
    this.providerId = undefined;
    this.conversations.clear();
    this.client.sync(undefined);
  }

  hurry() {
    this.client.hurry();
  }

  private get channels() {
    const providerId = this.providerId || morvaneSession.providerId;
    const isProvider = find(RunningRole).role === 'provider';
    return [
      ...(this.userId ? [RealtimeContract.userChannel(this.userId)] : []),
      ...(isProvider && providerId ? [RealtimeContract.providerChannel(providerId)] : []),
      ...[...this.conversations.keys()].map(RealtimeContract.conversationChannel),
    ];
  }

  private sync() {
    const { config, channels } = this;
    const { token } = morvaneSession;
    if (!config || !token || channels.length === 0) {
      this.client.sync(undefined);
      return;
    }
    const authEndpoint = config.authEndpoint ?? `${network.origin}/api/broadcasting/auth`;
    this.client.sync({ address: config.address, authEndpoint, token, channels });
  }

  private receive(channel: string, name: string, content: unknown) {
    const event = RealtimeContract.normalizeEventName(name);
    const data = decode(content);
    const key = `${event}|${JSON.stringify(data)}`;
    const now = performance.now();
    for (const [known, { time }] of this.recent) if (now - time > sameEventWithin) this.recent.delete(known);
    const channels = this.recent.get(key)?.channels;
    // Ignore an equal event on another channel: it is a copy. On the same channel, it is a new event.
    if (channels && !channels.has(channel)) {
      channels.add(channel);
      return;
    }
    this.recent.set(key, { time: now, channels: new Set([channel]) });
    const happened = new RealtimeEvent(event, channel, data);
    tellNews(happened);
    try {
      find(RunningRole).onEvent?.(happened);
    } catch (error) {
      console.error(error);
    }
  }
}

/** Makes open pages reload the records that an event is about. */
function tellNews({ event, bookingId, channelId }: RealtimeEvent) {
  if (event === 'MessageSent') news.tell('chat', { channelId });
  // Changes of customers' job posts, and of jobs for a provider's own customers (`crm`), have no event of
  // their own. So their pages reload at each new notification.
  if (event === 'NewNotification')
    for (const kind of ['notification', 'crm', 'post'] as const) news.tell(kind, {});
  if (event === 'BookingStatusUpdated' || event === 'BookingRequestCreated')
    news.tell('booking', { bookingId });
}

export let morvaneRealtime: MorvaneRealtime;
atStart(() => {
  morvaneRealtime = new MorvaneRealtime();
  morvaneSession.onSignOut(() => morvaneRealtime.reset());
});

onResumed(() => morvaneRealtime.hurry());
onConnectivity((online) => {
  if (online) morvaneRealtime.hurry();
});
