import { clock } from '#/platform/clock';
import type { Overview, SubscribedPackageDetails } from '#/provider/feature/profile/overview-model';
import { daysBetween } from '#/shared/time/calendar';
import { readInDhaka } from '#/shared/time/read';

/** What the packages of the business's plans may hold. */
export type Feature =
  | 'booking'
  | 'category'
  | 'bidding'
  | 'chat'
  | 'review'
  | 'service_request'
  | 'advertisement'
  | 'reports_&_analytics';

/** What a package costs in the end; the tax is in percent. */
export const withVat = (price = 0, vat = 0) => price + (price * vat) / 100;

/** What the provider's package costs without tax, and how many days it lasts. */
export function boughtPackage({
  packagePrice = 0,
  vatAmount = 0,
  packageStartDate,
  packageEndDate,
}: SubscribedPackageDetails = {}) {
  const [start, end] = [readInDhaka(packageStartDate), readInDhaka(packageEndDate)];
  const duration = start && end && Math.max(1, daysBetween(start, end));
  return { price: packagePrice - vatAmount, duration };
}

/** How a provider's plan stands today. */
export function planOf({ subscriptionInfo }: Overview = {}) {
  const plan = subscriptionInfo?.subscribedPackageDetails;
  const isSubscription = subscriptionInfo?.status === 'subscription_base';
  const end = readInDhaka(plan?.packageEndDate);
  const daysLeft = !plan ? 0 : end ? daysBetween(clock.today, end) + 1 : 1;
  const isTrial = Boolean(plan?.trialDuration);
  const isPaid = plan?.isPaid !== 0;
  return {
    isSubscription,
    end,
    /** Today counts: 1 on the last day, 0 on the day after, and without a package. */
    daysLeft,
    isTrial,
    isPaid,
    isCanceled: plan?.isCanceled === 1,
    /** Whether the provider has to choose or pay before the work goes on. */
    hasEnded: isSubscription && (daysLeft <= 0 || !(isPaid || isTrial)),
    includes: (feature: Feature) => !isSubscription || (plan?.featureList?.includes(feature) ?? false),
  };
}
export type Plan = ReturnType<typeof planOf>;
