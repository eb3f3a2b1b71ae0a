import { pages } from '#/serviceman/pages';
import { hearPushes, type PushTable } from '#/shared/push/hear-pushes';
import { fromNotification } from '#/shared/push/way-home';
import { morvaneRealtime } from '#/shared/realtime/realtime';

export const pushTable: PushTable = {
  pageFor({ type, bookingId, bookingType, jobId }) {
    // Of a series he only ever has single dates.
    const id = bookingType === 'repeat' ? { subBookingId: bookingId } : { bookingId };
    if (type === 'booking' && bookingId) return pages.bookingDetails({ ...id, fromPage: fromNotification });
    if (type === 'crm') return jobId ? pages.crmJob({ id: jobId }) : pages.crmJobs({});
    return undefined;
  },
  home: pages.root({}),
};

/** The serviceman's side of push messages and of what the server tells while the app is open: no banner, no sound. */
export const NotificationHelper = {
  initialize: async (isOver?: () => boolean) => {
    if (await hearPushes(pushTable, isOver)) morvaneRealtime.registerMode('serviceman', () => {});
  },
};
