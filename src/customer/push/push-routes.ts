/*
 * Turns push messages and changed bookings into the addresses of their pages, and tells whether a
 * booking is already on screen. Both pageFor and the realtime banners build booking addresses with
 * bookingRoute, so a tap on either leads to the same kind of page. For a message without a page of
 * its own here, pageFor returns undefined.
 */
import { signInPage } from '#/customer/feature/auth/redirect';
import { pages } from '#/customer/pages';
import type { NotificationBody } from '#/shared/push/notification-body';
import { fromNotification } from '#/shared/push/way-home';
import { navigator } from '#/ui/navigator';

const aboutBookings = new Set(['booking', 'booking_extra', 'booking_ignored']);

/** Returns the URL of the page that a push message is about. */
export function pageFor(body: NotificationBody) {
  const { type = '', bookingId } = body;
  // A booking message without an id matches none of the conditions below either, and ends as
  // undefined.
  if (aboutBookings.has(type) && bookingId) return bookingRoute(body, bookingId);
  if (type === 'bidding' || type === 'bid-withdraw') return pages.myPosts({ fromNotification });
  if (type === 'wallet') return pages.wallet({ fromNotification });
  if (type === 'loyalty_point') return pages.points({ fromNotification });
  if (type === 'subscription_expire_reminder' || type === 'subscription_expired')
    return pages.subscriptions({});
  if (type === 'subscription_activated') return pages.mySubscription({});
  if (type === 'crm') return body.crmType === 'corporate' ? pages.corporateAccount({}) : pages.crmOffers({});
  return type === 'logout' ? signInPage() : undefined;
}

/**
 * The id's meaning depends on both types: 'repeat' with 'single' makes it one visit, 'repeat'
 * alone the whole series. Without 'repeat', repeatType is ignored and the id is an ordinary
 * booking's.
 */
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

/** Whether the customer is looking at this booking, or at the series that it belongs to. */
export function isBookingShown(id: string | undefined, seriesId?: string) {
  const { bookingId, subBookingId } = pages.bookingDetails.in(navigator.address) ?? {};
  const { bookingId: shownSeries } = pages.repeatBooking.in(navigator.address) ?? {};
  // Pages that aren't open leave undefined here. If it stayed in the list, a booking without a
  // series would match it and count as shown everywhere.
  const shown = [bookingId, subBookingId, shownSeries].filter(Boolean);
  return shown.includes(id) || shown.includes(seriesId);
}
