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

/** The provider's plan, and the requests that cancel or change it. */
export class PvBusinessSubscriptionController {
  readonly packages = new Load<readonly SubscriptionPackage[]>();
  private readonly profile = find(PvUserProfileController);
  private readonly repo = find(PvSubscriptionRepo);

  get plan() {
    return planOf(this.profile.overview.value);
  }

  /** Returns whether the plan is active. If not, opens a sheet that says why, with a link to the plans. */
  openTrialEndBottomSheet() {
    const { plan } = this;
    if (plan.hasEnded) openTrialEnd(plan);
    return !plan.hasEnded;
  }

  /** Returns whether the plan is active and includes a feature. If not, tells the provider. */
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

  /** Ends the subscription at once. The provider then pays a commission on each booking. */
  goOnWithCommission(order: Readonly<Record<string, string>>) {
    return this.change(
      this.repo.renewOrShiftSubscription(order, 'commission'),
      (plan) => !plan.isSubscription,
      t('on_commission_now'),
    );
  }

  /**
   * Text that changes when the plan is changed, renewed or paid. So a new text proves that a payment has
   * worked.
   */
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
