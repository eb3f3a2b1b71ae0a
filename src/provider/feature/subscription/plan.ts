import type { Overview } from '#/provider/feature/profile/overview-model';
import { daysBetween } from '#/shared/time/calendar';
import { readWallClock } from '#/shared/time/read';

/** How a provider's plan stands today. */
export function planOf({ subscriptionInfo }: Overview = {}) {
  const plan = subscriptionInfo?.subscribedPackageDetails;
  const end = readWallClock(plan?.packageEndDate);
  return {
    isSubscription: subscriptionInfo?.status === 'subscription_base',
    /** Today counts: 1 on the last day, 0 on the day after. */
    daysLeft: end ? daysBetween(new Date(), end) + 1 : 1,
    isTrial: Boolean(plan?.trialDuration),
    isPaid: plan?.isPaid !== 0,
    isCanceled: plan?.isCanceled === 1,
  };
}
export type Plan = ReturnType<typeof planOf>;
