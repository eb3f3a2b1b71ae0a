import { configuration } from '#/provider/api/configuration';
import { PvAuthController } from '#/provider/feature/auth/pv-auth-controller';
import { PvPostController } from '#/provider/feature/post/pv-post-controller';
import { PvSplashController } from '#/provider/feature/splash/pv-splash-controller';
import type { NotificationBody } from '#/shared/push/notification-body';
import { morvaneSession } from '#/shared/session/session';
import { showDemoResetDialog } from '#/shared/start/demo-reset-dialog';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';

import { isBookingShown } from './push-routes';
import { RequestBell } from './request-bell';

/** Says whether the provider has been told; otherwise a notification does it. */
type Reaction = (body: NotificationBody) => boolean | Promise<boolean>;

const reactions: Record<string, Reaction> = {
  bidding({ postId }) {
    find(PvSplashController).postArrived();
    return postId ? find(PvPostController).getPostDetailsForNotification(postId) : false;
  },
  booking: ({ bookingId = '' }) => isBookingShown(bookingId) || find(RequestBell).hasRung(bookingId),
  demo_reset() {
    if (configuration().appEnvironment === 'demo') showDemoResetDialog();
    return true;
  },
  logout({ title, body }) {
    if (!morvaneSession.isLoggedIn) return true;
    find(PvAuthController).signOut();
    showMessage(body || title, { seconds: 4 });
    return false;
  },
  verified() {
    void morvaneSession.refreshRoles();
    return false;
  },
};

/** What the open app does by itself about some push messages. */
export const reactTo = (body: NotificationBody) => reactions[body.type ?? '']?.(body) ?? false;
