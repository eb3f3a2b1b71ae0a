import { pages } from '#/provider/pages';
import type { NotificationBody } from '#/shared/push/notification-body';
import { navigator } from '#/ui/navigator';

const fromNotification = 'fromNotification';

/** The page that a push message is about, whichever way it was tapped. */
function routeFor(body: NotificationBody): string {
  const { type = '', title, bookingId, channelId, advertisementId } = body;
  if (type === 'chatting')
    return channelId ? pages.chat({ channelId, fromNotification }) : pages.chats({ fromNotification });
  if (type === 'booking' && bookingId) return bookingRoute(body, bookingId);
  if (type === 'bidding') return pages.customerRequests({ fromNotification });
  if (type === 'crm') return crmRoute(body);
  if (type === 'advertisement' && advertisementId)
    return pages.advertisement({ advertisementId, fromNotification });
  if (type === 'withdraw') return pages.transactions({ page: fromNotification });
  if (type === 'verified') return pages.profile({});
  if (type === 'privacy_policy' && title) return pages.privacyPolicy({});
  if (type === 'terms_and_conditions' && title) return pages.termsAndConditions({});
  return pages.notifications({});
}

/** That page, and the way back from it when the tap on the message has started the app. */
export function pagesFor(body: NotificationBody): [string, ...string[]] {
  const list = body.type === 'chatting' && body.channelId ? [pages.chats({ fromNotification })] : [];
  return [routeFor(body), ...list, pages.root({ pageIndex: 0 })];
}

export function bookingRoute(
  { bookingType, repeatType }: Pick<NotificationBody, 'bookingType' | 'repeatType'>,
  id: string,
  fromPage = fromNotification,
) {
  if (bookingType !== 'repeat') return pages.bookingDetails({ bookingId: id, fromPage });
  return repeatType === 'single'
    ? pages.bookingDetails({ subBookingId: id, fromPage })
    : pages.repeatBookingDetails({ bookingId: id, fromPage });
}

const aboutJobs = new Set(['job_status', 'job_assigned', 'job_reminder']);

function crmRoute({ crmType = '', jobId }: NotificationBody) {
  if (aboutJobs.has(crmType)) return jobId ? pages.crmJob({ id: jobId }) : pages.crmJobs({});
  if (crmType === 'follow_up_due') return pages.crmFollowUps({});
  return crmType === 'corporate' ? pages.crmAccount({}) : pages.crm({});
}

/** Whether the provider is in this chat. */
export const isChatShown = (channelId: string | undefined) =>
  pages.chat.in(navigator.address)?.channelId === channelId;

/** Whether the provider is looking at this booking. */
export function isBookingShown(id: string | undefined) {
  const { bookingId, subBookingId } = pages.bookingDetails.in(navigator.address) ?? {};
  const series = pages.repeatBookingDetails.in(navigator.address)?.bookingId;
  return id !== undefined && [bookingId, subBookingId, series].includes(id);
}
