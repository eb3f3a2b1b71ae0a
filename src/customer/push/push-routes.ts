import { signInPage } from '#/customer/feature/auth/redirect';
import { pages } from '#/customer/pages';
import { NotificationBody } from '#/shared/push/notification-body';
import { navigator } from '#/ui/navigator';

const fromNotification = 'fromNotification';

const aboutBookings = new Set(['booking', 'booking_extra', 'booking_ignored']);

/** The page that a push message is about, whichever way it was tapped. */
function routeFor(body: NotificationBody): string {
  const { type = '', title, bookingId, channelId } = body;
  if (type === 'chatting')
    return channelId ? pages.chat({ channelId, fromNotification }) : pages.chats({ fromNotification });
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

/** That page, and the way back from it when the tap on the message has started the app. */
export function pagesFor(body: NotificationBody): [string, ...string[]] {
  const list = body.type === 'chatting' && body.channelId ? [pages.chats({ fromNotification })] : [];
  return [routeFor(body), ...list, pages.home({})];
}

export function bookingRoute(
  { bookingType, repeatType }: Pick<NotificationBody, 'bookingType' | 'repeatType'>,
  id: string,
  fromPage = fromNotification,
) {
  if (bookingType !== 'repeat') return pages.bookingDetails({ bookingId: id, fromPage });
  return repeatType === 'single'
    ? pages.bookingDetails({ subBookingId: id, fromPage })
    : pages.repeatBooking({ bookingId: id, fromPage });
}

/** Whether the customer is in this chat. */
export const isChatShown = (channelId: string | undefined) =>
  pages.chat.in(navigator.address)?.channelId === channelId;

/** Whether the customer is looking at this booking, or at the series that it belongs to. */
export function isBookingShown(id: string | undefined, seriesId?: string) {
  const { bookingId, subBookingId } = pages.bookingDetails.in(navigator.address) ?? {};
  const { bookingId: shownSeries } = pages.repeatBooking.in(navigator.address) ?? {};
  const shown = [bookingId, subBookingId, shownSeries].filter(Boolean);
  return shown.includes(id) || shown.includes(seriesId);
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
