/*
 * Gathers from session, profile, dashboard, subscription and configuration what keeps new requests
 * away. The checks don't exclude each other, so several entries can show at once, in the order of
 * the checks. Nothing is loaded here: the function reads what the controllers hold at that moment.
 */
import { configuration } from '#/provider/api/configuration';
import { PvDashboardController } from '#/provider/feature/dashboard/pv-dashboard-controller';
import { balanceOf } from '#/provider/feature/dues/balance';
import { cashOverflow } from '#/provider/feature/dues/cash-overflow-dialog';
import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { PvBusinessSubscriptionController } from '#/provider/feature/subscription/pv-business-subscription-controller';
import { pages } from '#/provider/pages';
import { morvaneSession } from '#/shared/session/session';
import { find } from '#/ui/registry';
import type { TextKey } from '#/ui/texts';

interface Obstacle {
  text: TextKey;
  /** URL of the page where the problem can be solved. */
  to: string;
  /**
   * Words of the link, shown right after the text.
   */
  label: TextKey;
}

/** Returns the reasons why the provider gets no new requests, except those that a banner already shows. */
export function obstacles(): Obstacle[] {
  const profile = find(PvUserProfileController);
  const { topCards } = find(PvDashboardController);
  const found: Obstacle[] = [];
  if (morvaneSession.providerStatus === 'pending')
    found.push({ text: 'application_is_checked', to: pages.support({}), label: 'contact_us' });
  // Compared with false, so a profile that isn't loaded yet adds no entry.
  if (profile.providerInfo?.serviceAvailability === false)
    found.push({
      text: 'bookings_are_switched_off',
      to: pages.businessSettings({ tab: 'hours' }),
      label: 'go_to_business_settings',
    });
  // Only a known count of 0 matters. Before the dashboard has loaded, the count is undefined and
  // adds nothing.
  if (topCards?.totalSubscribedServices === 0)
    found.push({ text: 'no_service_is_offered', to: pages.allServices({}), label: 'choose_services' });
  const plan = planObstacle();
  if (plan) found.push({ text: plan, to: pages.businessPlan({}), label: 'choose_plan' });
  // Skipped while cashOverflow() returns something, so the same dues aren't reported twice.
  if (isOverCashLimit() && !cashOverflow())
    found.push({
      text: 'dues_stop_requests',
      ...(configuration().digitalPayment
        ? { to: pages.earnings({}), label: 'pay_now' }
        : { to: pages.support({}), label: 'contact_us' }),
    });
  return found;
}

/**
 * Returns the first reason that fits, so a plan both canceled and unpaid gives 'plan_is_canceled'.
 */
function planObstacle(): TextKey | undefined {
  const { plan } = find(PvBusinessSubscriptionController);
  if (!plan.isSubscription || plan.daysLeft <= 0) return undefined;
  if (plan.isCanceled) return 'plan_is_canceled';
  if (!plan.isPaid && !plan.isTrial) return 'your_payment_has_not_been_completed';
  const { subscribedPackageDetails } = find(PvUserProfileController).subscriptionInfo ?? {};
  const { featureLimit, featureLimitLeft } = subscribedPackageDetails ?? {};
  // A missing or zero limit means unlimited, and a missing remainder counts as 1. Limit 20 with 0
  // left is used up; limit 20 without a remainder isn't.
  const isUsedUp = Number(featureLimit?.booking) > 0 && (featureLimitLeft?.booking ?? 1) <= 0;
  return isUsedUp ? 'plan_is_used_up' : undefined;
}

function isOverCashLimit() {
  const { maxCashInHandLimitProvider: limit = 0, suspendOnExceedCashLimitProvider } = configuration();
  const { payable, receivable } = balanceOf(find(PvUserProfileController).providerInfo?.owner?.account);
  // Compares the net debt: payable 1500 less receivable 300 is 1200, which exceeds a limit of
  // 1000. A debt equal to the limit is still allowed, and a limit of 0 turns the check off.
  return Boolean(suspendOnExceedCashLimitProvider) && limit > 0 && payable - receivable > limit;
}
