import { type Feature, PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { type Answer, succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { ask } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { many } from '#/shared/records/record';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';

import { planOf } from './plan';
import { PvSubscriptionRepo } from './pv-subscription-repo';
import { SubscriptionPackage } from './subscription-package';
import { openTrialEnd } from './trial-end-bottom-sheet';

/** Knows what the provider's plan allows, and ends it. */
export class PvBusinessSubscriptionController {
  /** What the provider can choose from. */
  readonly packages = new Load<readonly SubscriptionPackage[]>();
  private readonly profile = find(PvUserProfileController);
  private readonly repo = find(PvSubscriptionRepo);

  get plan() {
    return planOf(this.profile.overview.value);
  }

  /** Whether the plan lets the provider go on. If not, a sheet says why, and the way out. */
  openTrialEndBottomSheet() {
    const { plan } = this;
    if (plan.hasEnded) openTrialEnd(plan);
    return !plan.hasEnded;
  }

  /** Whether the plan is in force and includes a feature. If not, the provider is told. */
  mayUse(feature: Feature) {
    return this.openTrialEndBottomSheet() && this.profile.checkAvailableFeatureInSubscriptionPlan(feature);
  }

  getSubscriptionPackageList() {
    return this.packages.from(() =>
      ask(this.repo.getSubscriptionPackageList(), many(SubscriptionPackage).read),
    );
  }

  async cancelSubscription() {
    const { subscriptionPackageId = '' } = this.profile.subscriptionInfo?.subscribedPackageDetails ?? {};
    return this.finish(await this.repo.cancelSubscription(subscriptionPackageId));
  }

  /** Another text after each payment: by it one shows whose page told nothing. */
  get term() {
    const { subscribedPackageDetails: plan = {}, status = '' } = this.profile.subscriptionInfo ?? {};
    return [status, plan.subscriptionPackageId, plan.packageEndDate, plan.isPaid].join(' ');
  }

  /** What follows a change that needs no payment. False when the server didn't do it; the provider has been told. */
  async finish(answer: Answer) {
    const isDone = succeeded(answer);
    if (isDone) {
      await this.profile.getProviderInfo({ reload: true });
      showMessage(answer.message, { type: 'success' });
    } else ApiChecker.checkApi(answer);
    return isDone;
  }
}
