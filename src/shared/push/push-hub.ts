import { readJson } from '#/platform/json';
import { onNotificationTap, showNotification } from '#/platform/notifications';
import { preferences } from '#/platform/preferences';
import { atStart } from '#/platform/process';
import { launchMessage, push, type PushMessage } from '#/platform/push';
import { capitalised } from '#/shared/form/string-parser';
import { activeMode } from '#/shared/session/active-mode';
import type { Role } from '#/shared/session/opening';
import { type PushHandlers, RunningRole } from '#/shared/session/running-role';
import { morvaneSession } from '#/shared/session/session';
import { leaving } from '#/ui/leaving';
import { find } from '#/ui/registry';

export type MorvanePushRole = Role;

const topicBases: Record<MorvanePushRole, string> = {
  customer: 'customer',
  provider: 'provider-admin',
  serviceman: 'provider-serviceman',
};
const roles = Object.keys(topicBases) as MorvanePushRole[];

/** Storage key: push topics with a confirmed subscription. */
const heardKey = 'morvane_push_topics';
/**
 * Key of the push topics with an unconfirmed request to subscribe or unsubscribe. Their messages may or may
 * not come.
 */
const unsureKey = 'morvane_push_topics_unsure';
/** Storage key: whether the server must still be told of a sign-out. */
const leftKey = 'push_token_left_behind';
const zoneKey = (role: MorvanePushRole) => `morvane_push_zone_${role}`;

type Zones = ReadonlyMap<MorvanePushRole, string | undefined>;

export function topicsForRoles(zones: Zones) {
  const topics: string[] = [];
  for (const [role, zone] of zones) {
    topics.push(topicBases[role]);
    if (zone) topics.push(`${topicBases[role]}-${zone}`);
    if (zone && role === 'customer') topics.push(`zone_${zone}_customer`);
  }
  return topics;
}

export function roleForTopic(topic: string) {
  if (/^zone_.*_customer$/.test(topic)) return 'customer';
  return roles.find((role) => topic === topicBases[role] || topic.startsWith(`${topicBases[role]}-`));
}

/**
 * Returns the role that a message is for, by its topic. Undefined if it was sent to this device only, without
 * a topic.
 */
export function roleForMessage({ from }: PushMessage) {
  return from?.startsWith('/topics/') ? roleForTopic(from.slice('/topics/'.length)) : undefined;
}

const forProviders = new Set(['advertisement', 'withdraw', 'verified']);
const forCustomers =
  /^(booking_(ignored|extra)|bid-withdraw|wallet|loyalty_point|subscription_(activated|expired|expire_reminder))$/;

/** Finds out by a message's content whether it is for a customer or a provider, as an account may be both. */
function roleForContent({ data }: PushMessage): 'customer' | 'provider' | undefined {
  const { type = '', provider_id, crm_type, user_type = '' } = data;
  if (type === 'bidding') return provider_id ? 'customer' : 'provider';
  if (type === 'crm' && crm_type !== 'corporate') return crm_type === 'offer' ? 'customer' : 'provider';
  // `user_type` belongs to the sender. Customers only write to providers, and providers never to each other.
  if (type === 'chatting' && user_type.includes('customer')) return 'provider';
  if (type === 'chatting' && user_type === 'provider-admin') return 'customer';
  if (forProviders.has(type)) return 'provider';
  return forCustomers.test(type) ? 'customer' : undefined;
}

interface Opened {
  role: MorvanePushRole;
  message: PushMessage;
}

/**
 * Receives push messages, and subscribes to the topics that the account needs. Call `sync` when the zone, the
 * role or the account has changed.
 */
export class MorvanePushHub {
  /** The tapped notification whose page opens once the app of its role has started. */
  private opened: Opened | undefined;
  /** The last tapped notification, if it is unclear whether it is for the customer or the provider. */
  private ambiguous: PushMessage | undefined;
  private launch: Promise<void> | undefined;
  private listening = false;
  private queue = Promise.resolve();

  /** Sets the handlers of a role app. The app calls this once it can show pages. */
  registerMode(role: MorvanePushRole, handlers: PushHandlers) {
    Object.assign(find(RunningRole), { role, push: handlers });
    void this.listen();
    onNotificationTap((payload) => this.open(readJson(payload) as Opened | undefined));
    if (this.opened?.role === role) this.open(this.takeOpened());
  }

  /** Subscribes to the push topics that the account needs, and unsubscribes from all others. */
  sync() {
    return this.inTurn('sync', () => this.follow());
  }

  /** Unsubscribes from the account's push topics at a sign-out. */
  clearAll() {
    return this.inTurn('clear', () => {
      const heard = preferences.list(heardKey) ?? [];
      const possible = topicsForRoles(new Map(roles.map((role) => [role, this.zoneOf(role)])));
      preferences.set(unsureKey, [
        ...new Set([...this.unsure, ...possible.filter((topic) => !heard.includes(topic))]),
      ]);
      for (const role of roles) preferences.remove(zoneKey(role));
      return this.follow();
    });
  }

  /** Stores that the server still has to be told of a sign-out. `toldToLeave` deletes this. */
  leaving() {
    preferences.set(leftKey, true);
  }

  toldToLeave() {
    preferences.remove(leftKey);
  }

  /**
   * Gets a new push token if the server was never told of the last sign-out, because it still sends messages
   * to the old token.
   */
  leaveBehind() {
    return this.inTurn('renewal', async () => {
      if (!preferences.flag(leftKey)) return;
      await (await push()).renewToken();
      preferences.remove(leftKey);
      // The new token isn't subscribed to any push topic yet, so all topics have to be requested again.
      preferences.remove(heardKey);
      await this.follow();
    });
  }

  /** If a tapped notification has started the app, enters the app of the role that the notification is for. */
  openLaunch() {
    this.launch ??= this.readLaunch();
    return this.launch;
  }

  /** Returns the tapped notification that has opened this role's app. Only the first call returns it. */
  async launchMessage(role: MorvanePushRole) {
    await this.openLaunch();
    return this.opened?.role === role ? this.takeOpened()?.message : undefined;
  }

  /** Shows a message as a notification of the device, which opens this app when tapped. */
  async show(message: PushMessage, { silent = false } = {}) {
    const title = message.data.title ?? message.title;
    if (!title) return;
    const body = message.data.body ?? message.body ?? '';
    const payload = JSON.stringify({ role: this.roleOf(message), message });
    const picture = await import('./push-picture').then(
      ({ pictureOf }) => pictureOf(message),
      () => undefined,
    );
    // Some titles are the server's own keys, such as "new_service_area", so make words of them.
    await showNotification({
      title: title.replace(/^[a-z]+_/, capitalised).replaceAll('_', ' '),
      body,
      picture,
      silent,
      payload,
    });
  }

  /** The user's other role, customer or provider, if the last tapped notification may be for that role. */
  get otherRole() {
    if (!this.ambiguous || !morvaneSession.canUseProviderMode) return undefined;
    return activeMode.name === 'customer' ? 'provider' : 'customer';
  }

  /** Returns whether the `ambiguous` notification contains this id, such as a conversation's. */
  isAbout(id: string) {
    return Object.values(this.ambiguous?.data ?? {}).includes(id);
  }

  openInOtherRole() {
    const { otherRole: role, ambiguous: message } = this;
    if (role && message) this.open({ role, message });
  }

  private get activeApp(): MorvanePushRole {
    return activeMode.name === 'provider' && morvaneSession.submode === 'serviceman'
      ? 'serviceman'
      : activeMode.name;
  }

  private roleOf(message: PushMessage) {
    const { submode, rolesLoaded, canUseProviderMode } = morvaneSession;
    const hasBoth = submode === 'owner' && (canUseProviderMode || !rolesLoaded);
    return roleForMessage(message) ?? (hasBoth ? roleForContent(message) : undefined) ?? this.activeApp;
  }

  private async listen() {
    if (this.listening) return;
    this.listening = true;
    try {
      const road = await push();
      road.onMessage((message) => this.receive(message));
      road.onOpened((message) => this.open({ role: this.roleOf(message), message }));
    } catch (error) {
      this.listening = false;
      console.debug(`====> push messages can't be heard: ${String(error)}`);
    }
  }

  private receive(message: PushMessage) {
    const running = find(RunningRole);
    if (running.role === this.roleOf(message) && running.push) running.push.onMessage(message);
    else this.show(message).catch((error: unknown) => console.debug(error));
  }

  /** Opens the page that a tapped notification is about, in the app of the role that it is for. */
  private open(opened: Opened | undefined) {
    if (!opened) return;
    const { message } = opened;
    this.ambiguous = (roleForMessage(message) ?? roleForContent(message)) ? undefined : message;
    const running = find(RunningRole);
    if (running.role === opened.role && running.push) {
      running.push.onOpened(opened.message);
    } else if (morvaneSession.mayOpen(opened.role)) {
      leaving.toGo(() => {
        this.opened = opened;
        activeMode.enterRole(opened.role);
      });
    }
  }

  private takeOpened() {
    const { opened } = this;
    this.opened = undefined;
    return opened;
  }

  private async readLaunch() {
    try {
      const message = await launchMessage();
      if (message) this.open({ role: this.roleOf(message), message });
    } catch (error) {
      console.debug(`====> push launch failed: ${String(error)}`);
    }
  }

  private inTurn(name: string, work: () => Promise<void>) {
    this.queue = this.queue.then(work).catch((error: unknown) => {
      console.debug(`====> push ${name} failed: ${String(error)}`);
    });
    return this.queue;
  }

  private get entitledRoles(): MorvanePushRole[] {
    const { isLoggedIn, submode, canUseProviderMode } = morvaneSession;
    if (!isLoggedIn) return activeMode.name === 'customer' ? ['customer'] : [];
    if (submode === 'serviceman') return ['serviceman'];
    return canUseProviderMode ? ['customer', 'provider'] : ['customer'];
  }

  private async follow() {
    const { isLoggedIn, submode, rolesLoaded } = morvaneSession;
    const zones = new Map(this.entitledRoles.map((role) => [role, this.zoneOf(role)]));
    const wanted = topicsForRoles(zones);
    const heard = preferences.list(heardKey) ?? [];
    // Keep old push topics while it is unknown whether the account still needs them.
    const rolesUnknown = isLoggedIn && submode === 'owner' && !rolesLoaded;
    const stays = (topic: string) => {
      const role = roleForTopic(topic);
      return rolesUnknown || wanted.includes(topic) || (role && zones.has(role) && !zones.get(role));
    };
    for (const topic of new Set([...heard, ...this.unsure])) if (!stays(topic)) await this.hear(topic, false);
    // A guest outside the customer app needs no push topics yet.
    if (!isLoggedIn && find(RunningRole).role !== 'customer') return;
    for (const topic of wanted) if (!heard.includes(topic)) await this.hear(topic, true);
  }

  private get unsure() {
    return preferences.list(unsureKey) ?? [];
  }

  private async hear(topic: string, subscribed: boolean) {
    const others = (key: string) => (preferences.list(key) ?? []).filter((other) => other !== topic);
    preferences.set(unsureKey, [...others(unsureKey), topic]);
    preferences.set(heardKey, others(heardKey));
    try {
      const road = await push();
      await (subscribed ? road.subscribe(topic) : road.unsubscribe(topic));
    } catch (error) {
      console.debug(
        `====> push ${subscribed ? 'subscribe' : 'unsubscribe'} failed (${topic}): ${String(error)}`,
      );
      return;
    }
    preferences.set(unsureKey, others(unsureKey));
    if (subscribed) preferences.set(heardKey, [...others(heardKey), topic]);
  }

  /** Returns the service zone that the role's app uses now, or the last one known. */
  private zoneOf(role: MorvanePushRole) {
    const running = find(RunningRole);
    let zone: string | undefined;
    try {
      if (running.role === role) zone = running.push?.zone();
    } catch {
      zone = undefined;
    }
    if (zone) preferences.set(zoneKey(role), zone);
    return zone || preferences.text(zoneKey(role));
  }
}

export let morvanePush: MorvanePushHub;
atStart(() => {
  morvanePush = new MorvanePushHub();
});
