import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import type { Answer } from '#/shared/api/answer';
import { ask } from '#/shared/api/ask';
import { change, whenDone, whether } from '#/shared/api/change';
import { Load } from '#/shared/api/load';
import { many } from '#/shared/records/record';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { type Feature, type Plan, planOf } from './plan';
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

  cancelSubscription() {
    const { subscriptionPackageId = '' } = this.profile.subscriptionInfo?.subscribedPackageDetails ?? {};
    return this.change(
      this.repo.cancelSubscription(subscriptionPackageId),
      (plan) => plan.isCanceled,
      t('plan_is_canceled_now'),
    );
  }

  /** Needs no payment, and holds at once. */
  goOnWithCommission(order: Readonly<Record<string, string>>) {
    return this.change(
      this.repo.renewOrShiftSubscription(order, 'commission'),
      (plan) => !plan.isSubscription,
      t('on_commission_now'),
    );
  }

  /** Another text after each payment: by it one shows whose page told nothing. */
  get term() {
    const { subscribedPackageDetails: plan = {}, status = '' } = this.profile.subscriptionInfo ?? {};
    return [status, plan.subscriptionPackageId, plan.packageEndDate, plan.isPaid].join(' ');
  }

  private change(request: Promise<Answer>, isSo: (plan: Plan) => boolean, doneText: string) {
    const changed = change(request, {
      about: { plan: {} },
      isDone: () => whether(this.profile.fetchProviderInfo(), () => isSo(this.plan)),
      doneText,
    });
    return whenDone(changed, () => this.profile.getProviderInfo({ reload: true }));
  }
}
