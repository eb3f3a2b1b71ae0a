/*
 * Reacts to push messages that deserve a dialog or sheet at once. Handlers are keyed by message
 * type and take their ids from the message body. A handler returns false if a required id is
 * missing or the message doesn't concern the page on screen; otherwise it opens its layer and
 * returns true, except that bidding passes on the controller's answer.
 */
import { openNotificationIgnored } from '#/customer/feature/booking/notification-ignored-bottom-sheet';
import { openProviderWithdrewBid } from '#/customer/feature/checkout/provider-withdraw-bid-dialog';
import { CreatePostController } from '#/customer/feature/post/create-post-controller';
import { openSubscriptionExpireReminder } from '#/customer/feature/subscription/subscription-expire-reminder';
import { pages } from '#/customer/pages';
import type { Reactions } from '#/shared/push/hear-pushes';
import type { NotificationBody } from '#/shared/push/notification-body';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';

export const reactions: Reactions = {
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
  subscription_expire_reminder() {
    openSubscriptionExpireReminder();
    return true;
  },
};

/** Whether the customer is about to accept this provider's offer for a job post. */
function isOfferAtCheckout({ postId, providerId }: NotificationBody) {
  // An id that the message lacks doesn't count against a match, but one that it has must be equal.
  // At the checkout of post p1 and provider a, a message with p1 alone matches, and one with p1
  // and provider b doesn't.
  const shown = pages.customCheckout.in(navigator.address);
  return (
    shown !== undefined &&
    (!postId || postId === shown.postId) &&
    (!providerId || providerId === shown.providerId)
  );
}
