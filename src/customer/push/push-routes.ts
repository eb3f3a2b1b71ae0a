import { signInPage } from '#/customer/feature/auth/redirect';
import { clearSharedData } from '#/customer/feature/auth/sign-out';
import { pages } from '#/customer/pages';
import type { PushMessage } from '#/platform/push';
import { NotificationBody } from '#/shared/push/notification-body';
import { news } from '#/shared/realtime/news';
import { navigator } from '#/ui/navigator';
import { readAddress } from '#/ui/page';

const fromNotification = 'fromNotification';

const aboutBookings = new Set(['booking', 'booking_extra', 'booking_ignored']);

/** The page that a push message is about, whichever way it was tapped. */
function routeFor(body: NotificationBody): string {
  const { type = '', title, bookingId, channelId } = body;
  if (type === 'chatting') return channelId ? chatRoute(body) : pages.chats({ fromNotification });
  if (aboutBookings.has(type) && bookingId) return bookingRoute(body, bookingId);
  if (type === 'bidding' || type === 'bid-withdraw') return pages.myPosts({ fromNotification });
  if (type === 'wallet') return pages.wallet({ fromNotification });
  if (type === 'loyalty_point') return pages.points({ fromNotification });
  if (type === 'privacy_policy' && title) return pages.privacyPolicy({});
  if (type === 'terms_and_conditions' && title) return pages.termsAndConditions({});
  if (type === 'subscription_expire_reminder' || type === 'subscription_expired')
    return pages.subscriptions({});
  if (type === 'subscription_activated') return pages.mySubscription({});
  if (type === 'crm') return body.crmType === 'corporate' ? pages.corporateAccount({}) : pages.crmOffers({});
  if (type === 'logout') return signInPage();
  return pages.notifications({});
}

/** The pages that the app opens with when the tap on a message started it; back leads through them. */
export function pagesFor(body: NotificationBody) {
  const list = body.type === 'chatting' && body.channelId ? [pages.chats({ fromNotification })] : [];
  return [pages.home({}), ...list, routeFor(body)];
}

function bookingRoute({ bookingType, repeatType }: NotificationBody, id: string) {
  if (bookingType !== 'repeat') return pages.bookingDetails({ bookingId: id, fromPage: fromNotification });
  return repeatType === 'single'
    ? pages.bookingDetails({ subBookingId: id, fromPage: fromNotification })
    : pages.repeatBooking({ bookingId: id, fromPage: fromNotification });
}

function chatRoute({ channelId, userName, userImage, userPhone, userType, crmType }: NotificationBody) {
  const aboutOffer = crmType === 'offer' || crmType === 'offer_response';
  return pages.chat({
    channelId: channelId ?? '',
    name: userType === 'super-admin' ? 'admin' : (userName ?? ''),
    image: userImage ?? '',
    phone: userPhone ?? '',
    userType: userType || (aboutOffer ? 'provider-admin' : ''),
    fromNotification,
  });
}

/** Opens what a tapped push message is about. A page that already shows it loads it again instead. */
export function openPush(message: PushMessage) {
  const body = NotificationBody.fromJson(message.data);
  const route = routeFor(body);
  if (body.type === 'logout') {
    clearSharedData();
    navigator.replaceAll(route);
    return;
  }
  if (isShown(route)) {
    tellNews(body);
    return;
  }
  if (body.type === 'chatting') closeChats();
  navigator.to(route);
}

/** Lets open pages load again what a push message is about. */
export function tellNews({ type, bookingId, channelId }: NotificationBody) {
  if (type === 'chatting') news.tell('chat', { channelId });
  else if (type === 'wallet') news.tell('wallet', {});
  else if (type === 'bidding' || type === 'bid-withdraw') news.tell('post', {});
  else if (bookingId) news.tell('booking', { bookingId });
  else news.tell('notification', {});
}

/** So that back doesn't lead through one chat after the other. */
function closeChats() {
  while (navigator.canGoBack && /^\/chat-(screen|inbox)\b/.test(navigator.address)) navigator.back();
}

/** Where one comes from makes no other page of it. */
function subject(address: string) {
  const { pathname, searchParams } = readAddress(address);
  const about = [...searchParams].filter(([name]) => !['fromPage', fromNotification].includes(name));
  return pathname + new URLSearchParams(about).toString();
}

const isShown = (route: string) => subject(navigator.address) === subject(route);

/** Whether the customer is in this chat. */
export const isChatShown = (channelId: string | undefined) =>
  pages.chat.in(navigator.address)?.channelId === channelId;

/** Whether the customer is looking at this booking's details. */
export function isBookingShown(id: string | undefined) {
  const { bookingId, subBookingId } = pages.bookingDetails.in(navigator.address) ?? {};
  return id !== undefined && (id === bookingId || id === subBookingId);
}

/** Whether the customer is about to take this provider's offer for a post. */
export function isOfferAtCheckout({ postId, providerId }: NotificationBody) {
  const shown = pages.customCheckout.in(navigator.address);
  return (
    shown !== undefined &&
    (!postId || postId === shown.postId) &&
    (!providerId || providerId === shown.providerId)
  );
}
