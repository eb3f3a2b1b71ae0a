import { CalendarCheck, CircleX } from 'lucide-react';
import { observable } from 'mobx';

import { ApiClient } from '#/customer/api/api-client';
import { playSound } from '#/platform/sound';
import { ask, ReadFailure } from '#/shared/api/ask';
import { isChanging, isOwnChange } from '#/shared/api/change';
import { pageOf } from '#/shared/api/paged-list';
import { morvaneRealtime } from '#/shared/realtime/realtime';
import { RealtimeBanner } from '#/shared/realtime/realtime-banner';
import { RealtimeContract, type RealtimeEvent } from '#/shared/realtime/realtime-event';
import { record, text } from '#/shared/records/record';
import { morvaneSession } from '#/shared/session/session';
import { side } from '#/shared/side/side';
import { DebounceHelper } from '#/shared/time/debounce';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t, type TextKey } from '#/ui/texts';

import { type ChangedBooking, changedBooking } from './changed-booking';
import { bookingRoute, isBookingShown } from './push-routes';

const titles: Record<string, TextKey> = {
  accepted: 'rt_booking_accepted',
  ongoing: 'rt_booking_ongoing',
  completed: 'rt_booking_completed',
  canceled: 'rt_booking_canceled',
  cancelled: 'rt_booking_canceled',
};

/** Reactions of the customer's app to realtime events. */
export class CuRealtime {
  /** Number of notifications since their list was last opened. */
  @observable accessor unreadNotifications = 0;
  private readonly changedBookings: RealtimeEvent[] = [];
  private readonly pause = new DebounceHelper(300);

  static register() {
    morvaneRealtime.registerMode('customer', (event) => find(CuRealtime).handle(event));
  }

  /** Tells the realtime connection who the customer is. Called whenever the profile has been loaded. */
  static identify(userId: string | undefined) {
    morvaneRealtime.setIdentity({ userId, providerId: morvaneSession.providerId });
  }

  handle(event: RealtimeEvent) {
    if (event.event === 'NewNotification') void this.countNotification(event);
    if (event.event === 'BookingStatusUpdated') {
      this.changedBookings.push(event);
      this.pause.run(() => void this.showChanges());
    }
  }

  /**
   * Counts a new notification for the customer. Leaves out those about the user's own business as a provider,
   * which only the provider's list contains.
   */
  private async countNotification({ data }: RealtimeEvent) {
    const id = RealtimeContract.pick(data, 'id');
    if (id && morvaneSession.isProvider && (await isMissing(id))) return;
    this.unreadNotifications++;
  }

  dispose() {
    this.pause.cancel();
  }

  /** Shows banners for changed bookings. If one visit changes, its repeated booking gets no banner. */
  private async showChanges() {
    const changes = await Promise.all(
      this.changedBookings
        .splice(0)
        .map(async (event) => ({ event, booking: await changedBooking(event.bookingId) })),
    );
    const series = changes.flatMap(({ booking }) => booking.seriesId ?? []);
    // Bookings that failed to load may belong to a repeated booking that the customer has just changed.
    const isSilent = changes.some(({ event, booking }) => !booking.isKnown && isOwnChange(event.bookingId));
    for (const { event, booking } of changes)
      if (!series.includes(event.bookingId ?? '') && (booking.isKnown || !isSilent))
        showBookingBanner(event, booking);
  }
}

/** Whether the notification is missing in the customer's list; false if the list can't be loaded. */
async function isMissing(notificationId: string) {
  const newest = find(ApiClient).getData(`${side().notifications.path}&offset=1`);
  const list = await ask(newest, pageOf(record({ id: text })).read);
  return !(list instanceof ReadFailure) && !list.data.some(({ id }) => id === notificationId);
}

function showBookingBanner({ bookingId, data }: RealtimeEvent, booking: ChangedBooking) {
  if (isBookingShown(bookingId, booking.seriesId)) return;
  if (isOwnChange(bookingId) || isOwnChange(booking.seriesId)) return;
  // Show no banner for a booking that the customer is creating right now. Its id isn't known here yet.
  if (booking.isByCustomer && isChanging()) return;
  const status = RealtimeContract.pick(data, 'booking_status', 'status')?.toLowerCase() ?? '';
  const title = (booking.hasNewStatus && titles[status]) || 'rt_booking_updated';
  const isCanceled = title === 'rt_booking_canceled';
  playSound('/assets/notification.wav');
  RealtimeBanner.show({
    title: t(title),
    icon: isCanceled ? CircleX : CalendarCheck,
    color: isCanceled ? '#8a1c1c' : undefined,
    action: bookingId
      ? {
          label: t('rt_view'),
          run: () => navigator.to(bookingRoute(booking, bookingId, 'realtime')),
        }
      : undefined,
  });
}
