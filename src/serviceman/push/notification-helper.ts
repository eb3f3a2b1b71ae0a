import { pages } from '#/serviceman/pages';
import { hearPushes, type PushTable } from '#/shared/push/hear-pushes';
import { fromNotification } from '#/shared/push/way-home';
import { morvaneRealtime } from '#/shared/realtime/realtime';

export const pushTable: PushTable = {
  pageFor({ type, bookingId, bookingType, jobId }) {
    // For a repeated booking, `bookingId` is the id of one visit, because servicemen only get single visits.
    const id = bookingType === 'repeat' ? { subBookingId: bookingId } : { bookingId };
    if (type === 'booking' && bookingId) return pages.bookingDetails({ ...id, fromPage: fromNotification });
    if (type === 'crm') return jobId ? pages.crmJob({ id: jobId }) : pages.crmJobs({});
    return undefined;
  },
  home: pages.root({}),
};

/**
 * Connects the serviceman's app to push messages and to the server's live events. Live events only update the
 * pages, without a banner or a sound.
 */
export const NotificationHelper = {
  initialize: async (isOver?: () => boolean) => {
    if (await hearPushes(pushTable, isOver)) morvaneRealtime.registerMode('serviceman', () => {});
  },
};
