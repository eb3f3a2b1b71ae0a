import { type Feature, PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { find } from '#/ui/registry';

import { planOf } from './plan';
import { openTrialEnd } from './trial-end-bottom-sheet';

/** Knows what the provider's plan allows. */
export class PvBusinessSubscriptionController {
  private readonly profile = find(PvUserProfileController);

  get plan() {
    return planOf(this.profile.overview.value);
  }

  /** Whether the plan lets the provider go on. If not, a sheet says why, and the way out. */
  openTrialEndBottomSheet() {
    const { plan } = this;
    const ended = plan.daysLeft <= 0 || !(plan.isPaid || plan.isTrial);
    if (!plan.isSubscription || !ended) return true;
    openTrialEnd(plan);
    return false;
  }

  /** Whether the plan is in force and includes a feature. If not, the provider is told. */
  mayUse(feature: Feature) {
    return this.openTrialEndBottomSheet() && this.profile.checkAvailableFeatureInSubscriptionPlan(feature);
  }
}
