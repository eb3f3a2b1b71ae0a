import { configuration } from '#/customer/api/configuration';
import { AuthController } from '#/customer/feature/auth/auth-controller';
import { signInPage } from '#/customer/feature/auth/redirect';
import { openNotificationIgnored } from '#/customer/feature/booking/notification-ignored-bottom-sheet';
import { openProviderWithdrewBid } from '#/customer/feature/checkout/provider-withdraw-bid-dialog';
import { CreatePostController } from '#/customer/feature/post/create-post-controller';
import { openSubscriptionExpireReminder } from '#/customer/feature/subscription/subscription-expire-reminder';
import type { NotificationBody } from '#/shared/push/notification-body';
import { showDemoResetDialog } from '#/shared/start/demo-reset-dialog';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';

import { isOfferAtCheckout } from './push-routes';

/** Says whether the customer has been told; otherwise a notification does it. */
type Reaction = (body: NotificationBody) => boolean | Promise<boolean>;

const reactions: Record<string, Reaction> = {
  bidding({ postId, providerId }) {
    if (!postId || !providerId) return false;
    return find(CreatePostController).providerBidDetailsForNotification(postId, providerId);
  },
  'bid-withdraw'(body) {
    if (!isOfferAtCheckout(body)) return false;
    openProviderWithdrewBid('services_request_has_been_withdrawn');
    return true;
  },
  booking_ignored({ bookingId }) {
    if (!bookingId) return false;
    openNotificationIgnored(bookingId);
    return true;
  },
  demo_reset() {
    if (configuration().appEnvironment === 'demo') showDemoResetDialog();
    return true;
  },
  logout({ title, body }) {
    const auth = find(AuthController);
    if (!auth.isLoggedIn) return true;
    auth.signOut();
    navigator.replaceAll(signInPage());
    showMessage(body || title, { seconds: 4 });
    return false;
  },
  subscription_expire_reminder() {
    openSubscriptionExpireReminder();
    return true;
  },
};

/** What the open app does by itself about some push messages. */
export const reactTo = (body: NotificationBody) => reactions[body.type ?? '']?.(body) ?? false;
