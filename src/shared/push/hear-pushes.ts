import { isInFront } from '#/platform/life-cycle';
import type { PushMessage } from '#/platform/push';
import { news } from '#/shared/news/news';
import { endSession } from '#/shared/session/device-token';
import { opening, rolePrefix } from '#/shared/session/opening';
import { morvaneSession } from '#/shared/session/session';
import { configuration, side } from '#/shared/side/side';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { readAddress } from '#/ui/page';

import { NotificationBody } from './notification-body';
import { morvanePush } from './push-hub';
import { fromNotification } from './way-home';

/**
 * What an open app does by itself about some types of messages. True when the user has been told; otherwise a notification
 * does it.
 */
export type Reactions = Record<string, (body: NotificationBody) => boolean | Promise<boolean>>;

/** What one side's app makes of its own push messages. */
export interface PushTable {
  /** The page that a message is about, whichever way it was tapped. Without one it is the list of notifications. */
  pageFor(this: void, body: NotificationBody): string | undefined;
  /** Lies below it when the tap has started the app. */
  home: string;
  reactions?(): Promise<{ reactions: Reactions }>;
  isSilent?(): boolean;
}

/** By then the first page stands, and what can wait no longer gets in its way. */
const quietMoment = 3000;

/** Called at each start of a role app. What a tapped notification asks for opens first, above the first page. */
export async function hearPushes(table: PushTable, isOver = () => false) {
  const { role, zone } = side();
  const opened = await morvanePush.launchMessage(role);
  // Also where the app was left while it started: the tap itself may have had it begin anew.
  if (opened) beginWith(pagesFor(NotificationBody.fromJson(opened.data), table));
  if (isOver()) return false;
  morvanePush.registerMode(role, {
    onMessage: (message) => void receive(message, table),
    onOpened: (message) => openPush(message, table),
    zone,
  });
  void morvanePush.sync();
  // With the first message they could be a new release's, for which the app would begin anew under its user's hands.
  setTimeout(() => void table.reactions?.().catch(() => {}), quietMoment);
  return true;
}

async function receive(message: PushMessage, table: PushTable) {
  const body = NotificationBody.fromJson(message.data);
  const { type = '', channelId } = body;
  if (type === 'maintenance') {
    void side().settings().getConfigData();
    return;
  }
  tellNews(body);
  const chat = type === 'chatting' && channelId && side().pages.chat({ channelId });
  if (chat && isInFront() && subject(navigator.address) === subject(chat)) return;
  try {
    const reaction = reactions[type] ?? (await table.reactions?.())?.reactions[type];
    if (await reaction?.(body)) return;
  } catch (error) {
    console.debug(error);
  }
  const silent = table.isSilent?.() ?? false;
  morvanePush.show(message, { silent }).catch((error: unknown) => console.debug(error));
}

/** What the apps of all sides do. */
const reactions: Reactions = {
  async demo_reset() {
    if (configuration().appEnvironment === 'demo')
      (await import('#/shared/start/demo-reset-dialog')).showDemoResetDialog();
    return true;
  },
  logout({ title, body }) {
    if (!morvaneSession.isLoggedIn) return true;
    signOut();
    showMessage(body || title, { seconds: 4 });
    return false;
  },
};

function signOut() {
  if (morvaneSession.isLoggedIn) endSession({ ranOut: true });
  navigator.replaceAll(side().links.signIn());
}

/** The page that a message is about, and behind it those that lie below when its tap has started the app. */
export function pagesFor(body: NotificationBody, { pageFor, home }: PushTable): [string, ...string[]] {
  const { type, title, channelId } = body;
  const { pages } = side();
  if (type === 'chatting') {
    const chats = pages.chats({ fromNotification });
    return channelId ? [pages.chat({ channelId, fromNotification }), chats, home] : [chats, home];
  }
  if (type === 'privacy_policy' && title) return [pages.privacyPolicy({}), home];
  if (type === 'terms_and_conditions' && title) return [pages.termsAndConditions({}), home];
  return [pageFor(body) ?? pages.notifications({}), home];
}

/** The first page doesn't stand yet: these open in its place. */
function beginWith(pages: readonly string[]) {
  opening.ask(pages.toReversed().map((page) => rolePrefix[side().role] + page));
}

/** Opens what a tapped push message is about. A page that already shows it loads it again instead. */
function openPush(message: PushMessage, table: PushTable) {
  const body = NotificationBody.fromJson(message.data);
  if (body.type === 'logout') return signOut();
  const pages = pagesFor(body, table);
  if (!navigator.address) return beginWith(pages);
  const [page] = pages;
  if (subject(navigator.address) === subject(page)) return tellNews(body);
  // So that back doesn't lead through one chat after the other.
  if (body.type === 'chatting')
    while (navigator.canGoBack && /^\/chat-(screen|inbox)\b/.test(navigator.address)) navigator.back();
  navigator.to(page);
}

/** Lets open pages load again what a push message is about. */
function tellNews({ type, bookingId, channelId }: NotificationBody) {
  if (type === 'crm') news.tell('crm', {});
  if (type === 'chatting') news.tell('chat', { channelId });
  else if (type === 'advertisement') news.tell('advertisement', {});
  else if (type === 'wallet' || type === 'loyalty_point' || type === 'withdraw') news.tell('wallet', {});
  else if (type?.startsWith('subscription_')) news.tell('plan', {});
  else if (type === 'bidding' || type === 'bid-withdraw') news.tell('post', {});
  else if (bookingId) news.tell('booking', { bookingId });
  else news.tell('notification', {});
}

/** Where one comes from makes no other page of it. */
function subject(address: string) {
  const { pathname, searchParams } = readAddress(address);
  const about = [...searchParams].filter(([name]) => !['fromPage', fromNotification].includes(name));
  return pathname + new URLSearchParams(about).toString();
}
