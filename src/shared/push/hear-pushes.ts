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
 * Handlers for some types of push messages that arrive while the app is open. If a handler has told the user,
 * it returns true. Otherwise a notification is shown.
 */
export type Reactions = Record<string, (body: NotificationBody) => boolean | Promise<boolean>>;

/** The parts of push handling that differ between the roles' apps. */
export interface PushTable {
  /**
   * Returns the URL of the page that a message is about. If it returns none, the list of notifications opens.
   */
  pageFor(this: void, body: NotificationBody): string | undefined;
  /** URL to which "back" leads from the message's page, if a tapped notification has started the app. */
  home: string;
  reactions?(): Promise<{ reactions: Reactions }>;
  isSilent?(): boolean;
}

/** Estimated time until the first page is shown, in ms. */
const quietMoment = 3000;

/**
 * Connects the starting role app to push messages. If a tapped notification has started the app, opens its
 * page.
 */
export async function hearPushes(table: PushTable, isOver = () => false) {
  const { role, zone } = side();
  const opened = await morvanePush.launchMessage(role);
  // The tap on the notification may have restarted this role's app. The new start then opens these pages.
  if (opened) beginWith(pagesFor(NotificationBody.fromJson(opened.data), table));
  if (isOver()) return false;
  morvanePush.registerMode(role, {
    onMessage: (message) => void receive(message, table),
    onOpened: (message) => openPush(message, table),
    zone,
  });
  void morvanePush.sync();
  // Loads the role's handlers of push messages early. A new release may delete their file from the server,
  // and the app would then have to reload while somebody uses it.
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

/** Handlers of push messages that the apps of all roles share. */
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

/** Returns the page that a push message is about, then the pages to which the back button leads. */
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

/**
 * Makes the starting app open these pages instead of the home page. Call it only before the first page is
 * shown.
 */
function beginWith(pages: readonly string[]) {
  opening.ask(pages.toReversed().map((page) => rolePrefix[side().role] + page));
}

/** Opens the page that a tapped push message is about, or reloads its data if it is open already. */
function openPush(message: PushMessage, table: PushTable) {
  const body = NotificationBody.fromJson(message.data);
  if (body.type === 'logout') return signOut();
  const pages = pagesFor(body, table);
  if (!navigator.address) return beginWith(pages);
  const [page] = pages;
  if (subject(navigator.address) === subject(page)) return tellNews(body);
  // Closes open chats, so that the back button doesn't lead through one after the other.
  if (body.type === 'chatting')
    while (navigator.canGoBack && /^\/chat-(screen|inbox)\b/.test(navigator.address)) navigator.back();
  navigator.to(page);
}

/** Makes open pages reload what a push message is about. */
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

/** Returns a page's URL without the parameters that only tell where the user came from. */
function subject(address: string) {
  const { pathname, searchParams } = readAddress(address);
  const about = [...searchParams].filter(([name]) => !['fromPage', fromNotification].includes(name));
  return pathname + new URLSearchParams(about).toString();
}
