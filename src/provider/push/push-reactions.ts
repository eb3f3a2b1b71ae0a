/*
 * Reacts to arriving push messages by type, next to showing them. A reaction that results in true
 * keeps the message from being shown, and false lets it through.
 */
import { PvPostController } from '#/provider/feature/post/pv-post-controller';
import { PvSplashController } from '#/provider/feature/splash/pv-splash-controller';
import type { Reactions } from '#/shared/push/hear-pushes';
import { morvaneSession } from '#/shared/session/session';
import { find } from '#/ui/registry';

import { isBookingShown } from './push-routes';
import { RequestBell } from './request-bell';

export const reactions: Reactions = {
  bidding({ postId }) {
    find(PvSplashController).postArrived();
    return postId ? find(PvPostController).getPostDetailsForNotification(postId) : false;
  },
  // The check of the open page comes first, so a booking on screen skips the wait in hasRung.
  booking: ({ bookingId = '' }) => isBookingShown(bookingId) || find(RequestBell).hasRung(bookingId),
  verified() {
    void morvaneSession.refreshRoles();
    // The approval is still shown to the provider while the roles load.
    return false;
  },
};
