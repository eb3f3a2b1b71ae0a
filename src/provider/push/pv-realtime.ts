/*
 * Announces new booking requests that arrive as live events, with a sound and a banner. register
 * connects the handler to the provider mode, and RequestBell, shared with the push reactions,
 * decides whether a request is still news.
 */
import { BellRing } from 'lucide-react';

import { playSound } from '#/platform/sound';
import { pages } from '#/provider/pages';
import { morvaneRealtime } from '#/shared/realtime/realtime';
import { RealtimeBanner } from '#/shared/realtime/realtime-banner';
import type { RealtimeEvent } from '#/shared/realtime/realtime-event';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { isBookingShown } from './push-routes';
import { RequestBell } from './request-bell';

/** Reactions to live events that the server sends while the provider's app is open. */
export const PvRealtime = {
  register() {
    morvaneRealtime.registerMode('provider', handle);
  },
};

function handle({ event, bookingId }: RealtimeEvent) {
  // Other events are ignored here.
  if (event === 'BookingRequestCreated') announceRequest(bookingId);
}

function announceRequest(bookingId: string | undefined) {
  // rings must run before the check of the open page, because it also records the event. A booking
  // on screen gets no banner, but its push message then still counts as announced.
  if (!find(RequestBell).rings(bookingId ?? '') || isBookingShown(bookingId)) return;
  playSound('/assets/notification.wav');
  RealtimeBanner.show({
    title: t('rt_new_booking_request'),
    icon: BellRing,
    action: {
      label: t('rt_view'),
      // Without a booking id there is no page to open, so the button leads to a tab of the root
      // page.
      run: () =>
        navigator.to(
          bookingId
            ? pages.bookingDetails({ bookingId, fromPage: 'realtime' })
            : pages.root({ pageIndex: 3 }),
        ),
    },
  });
}
