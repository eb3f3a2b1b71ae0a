import { isInFront } from '#/platform/life-cycle';
import type { PushMessage } from '#/platform/push';
import { news } from '#/shared/news/news';
import { opening, type Role, rolePrefix } from '#/shared/session/opening';
import { side } from '#/shared/side/side';
import { navigator } from '#/ui/navigator';
import { readAddress } from '#/ui/page';

import { NotificationBody } from './notification-body';
import { morvanePush } from './push-hub';

/** What one side's app makes of its push messages. */
export interface PushTable {
  /** The page that a message is about, and behind the pages that lie below it when its tap has started the app. */
  pagesFor(body: NotificationBody): [page: string, ...below: string[]];
  /** What the open app does by itself. True when the user has been told; otherwise a notification does it. */
  reactions(): Promise<{ reactTo: (body: NotificationBody) => boolean | Promise<boolean> }>;
  /** Deals with the tap on a message that is no page's subject. */
  onTap?(body: NotificationBody): boolean;
  isChatShown(channelId: string | undefined): boolean;
  isSilent?(): boolean;
  /** The service zone that the user is in. */
  zone(): string | undefined;
}

/** By then the first page stands, and what can wait no longer gets in its way. */
const quietMoment = 3000;

/** Called at each start of a role app. What a tapped notification asks for opens first, above the first page. */
export async function hearPushes(role: Role, table: PushTable, isOver: () => boolean) {
  const opened = await morvanePush.launchMessage(role);
  // The app was left while it started: another one hears the messages now.
  if (isOver()) return false;
  if (opened) {
    const pages = table.pagesFor(NotificationBody.fromJson(opened.data)).toReversed();
    opening.ask(pages.map((page) => rolePrefix[role] + page));
  }
  morvanePush.registerMode(role, {
    onMessage: (message) => void receive(message, table),
    onOpened: (message) => openPush(message, table),
    zone: () => table.zone(),
  });
  void morvanePush.sync();
  // With the first message they could be a new release's, for which the app would begin anew under its user's hands.
  setTimeout(() => void table.reactions().catch(() => {}), quietMoment);
  return true;
}

async function receive(message: PushMessage, table: PushTable) {
  const body = NotificationBody.fromJson(message.data);
  if (body.type === 'maintenance') {
    void side().settings().getConfigData();
    return;
  }
  tellNews(body);
  if (body.type === 'chatting' && isInFront() && table.isChatShown(body.channelId)) return;
  try {
    const { reactTo } = await table.reactions();
    if (await reactTo(body)) return;
  } catch (error) {
    console.debug(error);
  }
  const silent = table.isSilent?.() ?? false;
  morvanePush.show(message, { silent }).catch((error: unknown) => console.debug(error));
}

/** Opens what a tapped push message is about. A page that already shows it loads it again instead. */
function openPush(message: PushMessage, table: PushTable) {
  const body = NotificationBody.fromJson(message.data);
  if (table.onTap?.(body)) return;
  const [page] = table.pagesFor(body);
  if (subject(navigator.address) === subject(page)) {
    tellNews(body);
    return;
  }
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
  const about = [...searchParams].filter(([name]) => !['fromPage', 'fromNotification'].includes(name));
  return pathname + new URLSearchParams(about).toString();
}
