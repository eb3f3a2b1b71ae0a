import { clock } from '#/platform/clock';
import type { Overview, SubscribedPackageDetails } from '#/provider/feature/profile/overview-model';
import { daysBetween } from '#/shared/time/calendar';
import { readInDhaka } from '#/shared/time/read';

export type Feature =
  | 'booking'
  | 'category'
  | 'bidding'
  | 'chat'
  | 'review'
  | 'service_request'
  | 'advertisement'
  | 'reports_&_analytics';

export const withVat = (price = 0, vat = 0) => price + (price * vat) / 100;

/** Returns the price of the provider's package without VAT, and its duration in days. */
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

export function planOf({ subscriptionInfo }: Overview = {}) {
  const plan = subscriptionInfo?.subscribedPackageDetails;
  const isSubscription = subscriptionInfo?.status === 'subscription_base';
  const end = readInDhaka(plan?.packageEndDate);
  const daysLeft = !plan ? 0 : end ? daysBetween(clock.today, end) + 1 : 1;
  const isTrial = Boolean(plan?.trialDuration);
  const isPaid = plan?.isPaid !== 0;
  const hasEnded = isSubscription && (daysLeft <= 0 || !(isPaid || isTrial));
  const includes = (feature: Feature) => !isSubscription || (plan?.featureList?.includes(feature) ?? false);
  return {
    isSubscription,
    end,
    /** Days until the end, including today: 1 on the last day, 0 on the next day or without a package. */
    daysLeft,
    isTrial,
    isPaid,
    isCanceled: plan?.isCanceled === 1,
    /** Whether the provider has to choose or pay for a plan before continuing to work. */
    hasEnded,
    includes,
    allows: (feature: Feature) => !hasEnded && includes(feature),
  };
}
export type Plan = ReturnType<typeof planOf>;
