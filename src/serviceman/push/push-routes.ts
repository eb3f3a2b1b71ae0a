import { pages } from '#/serviceman/pages';
import type { NotificationBody } from '#/shared/push/notification-body';
import { navigator } from '#/ui/navigator';

const fromNotification = 'fromNotification';

/** The page that a push message is about, whichever way it was tapped. */
function routeFor({ type = '', bookingId, bookingType, channelId, jobId }: NotificationBody) {
  if (type === 'chatting')
    return channelId ? pages.chat({ channelId, fromNotification }) : pages.chats({ fromNotification });
  if (type === 'booking' && bookingId) {
    // Of a series he only ever has single dates.
    return pages.bookingDetails({
      ...(bookingType === 'repeat' ? { subBookingId: bookingId } : { bookingId }),
      fromPage: fromNotification,
    });
  }
  if (type === 'crm') return jobId ? pages.crmJob({ id: jobId }) : pages.crmJobs({});
  if (type === 'privacy_policy') return pages.privacyPolicy({});
  if (type === 'terms_and_conditions') return pages.termsAndConditions({});
  return pages.notifications({});
}

/** That page, and the way back from it when the tap on the message has started the app. */
export function pagesFor(body: NotificationBody): [string, ...string[]] {
  const list = body.type === 'chatting' && body.channelId ? [pages.chats({ fromNotification })] : [];
  return [routeFor(body), ...list, pages.root({})];
}

/** Whether the serviceman is in this chat. */
export const isChatShown = (channelId: string | undefined) =>
  pages.chat.in(navigator.address)?.channelId === channelId;
