/*
 * Turns a push message into the page it is about, and tells whether a booking is already on
 * screen. pageFor picks by type and passes bookings and CRM messages to their own functions;
 * undefined leaves the choice to the caller.
 */
import { pages } from '#/provider/pages';
import type { NotificationBody } from '#/shared/push/notification-body';
import { fromNotification } from '#/shared/push/way-home';
import { navigator } from '#/ui/navigator';

/** Returns the URL of the page that a push message is about. */
export function pageFor(body: NotificationBody) {
  const { type, bookingId, advertisementId } = body;
  // A booking message without an id falls through every later case and ends as undefined.
  if (type === 'booking' && bookingId) return bookingRoute(body, bookingId);
  if (type === 'bidding') return pages.customerRequests({ fromNotification });
  if (type === 'crm') return crmRoute(body);
  if (type === 'advertisement' && advertisementId)
    return pages.advertisement({ advertisementId, fromNotification });
  if (type === 'withdraw') return pages.transactions({ page: fromNotification });
  return type === 'verified' ? pages.profile({}) : undefined;
}

function bookingRoute({ bookingType, repeatType }: NotificationBody, id: string) {
  const fromPage = fromNotification;
  if (bookingType !== 'repeat') return pages.bookingDetails({ bookingId: id, fromPage });
  // A single visit of a series has its id in subBookingId: 'b' gives
  // /booking-details?sub_booking_id=b, while the whole series gives
  // /repeat-booking-details?booking_id=b.
  return repeatType === 'single'
    ? pages.bookingDetails({ subBookingId: id, fromPage })
    : pages.repeatBookingDetails({ bookingId: id, fromPage });
}

const aboutJobs = new Set(['job_status', 'job_assigned', 'job_reminder']);

function crmRoute({ crmType = '', jobId }: NotificationBody) {
  // Without a job id, a message about a job opens the list of jobs instead.
  if (aboutJobs.has(crmType)) return jobId ? pages.crmJob({ id: jobId }) : pages.crmJobs({});
  if (crmType === 'follow_up_due') return pages.crmFollowUps({});
  return crmType === 'corporate' ? pages.crmAccount({}) : pages.crm({});
}

export function isBookingShown(id: string | undefined) {
  const { bookingId, subBookingId } = pages.bookingDetails.in(navigator.address) ?? {};
  const series = pages.repeatBookingDetails.in(navigator.address)?.bookingId;
  // The test for undefined is needed because the array holds undefined for each id that the
  // current address lacks, and includes would match it.
  return id !== undefined && [bookingId, subBookingId, series].includes(id);
}
