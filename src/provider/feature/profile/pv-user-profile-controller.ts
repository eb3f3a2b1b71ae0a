import { observable } from 'mobx';

import { type Feature, planOf } from '#/provider/feature/subscription/plan';
import type { Answer } from '#/shared/api/answer';
import { ask, ReadFailure } from '#/shared/api/ask';
import { change } from '#/shared/api/change';
import { Load } from '#/shared/api/load';
import { tryOwnPassword } from '#/shared/auth/password-sign-in';
import { news } from '#/shared/news/news';
import { morvanePush } from '#/shared/push/push-hub';
import { morvaneRealtime } from '#/shared/realtime/realtime';
import { DataSyncHelper } from '#/shared/store/data-sync-helper';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { Overview } from './overview-model';
import { PvUserRepo } from './pv-user-repo';

/** Holds the profile of the signed-in provider: the business, its plan, and its balance with Morvane. */
export class PvUserProfileController {
  readonly overview = new Load<Overview>();
  /** Whether the warning about the provider's debt may show. The user can close it. */
  @observable accessor showsOverflow = true;

  private readonly repo = find(PvUserRepo);
  private asked: Promise<unknown> | undefined;

  /**
   * Reloads the profile when the offered services change, because the profile says how many more the plan
   * allows.
   */
  private readonly stopHearing = news.on('offer', () => {
    if (this.subscriptionInfo?.status === 'subscription_base') void this.getProviderInfo({ reload: true });
  });

  get providerInfo() {
    return this.overview.value?.providerInfo;
  }

  get subscriptionInfo() {
    return this.overview.value?.subscriptionInfo;
  }

  /**
   * Loads the profile if it isn't loaded yet, if loading has failed, or if `reload` is true. Resolves to true
   * if there is a profile.
   */
  async getProviderInfo({ reload = false } = {}) {
    if (reload || !this.asked || this.overview.failed) this.asked = this.load();
    await this.asked;
    return this.overview.value !== undefined;
  }

  private async load() {
    const stored = DataSyncHelper.ask((source) => this.repo.getProviderInfo(source), Overview.read);
    if (await this.overview.from(stored)) this.tellWho();
  }

  /** Loads the business from the server, never from the device's storage. */
  async fetchProviderInfo() {
    const fresh = await ask(this.repo.getProviderInfo('client') as Promise<Answer>, Overview.read);
    if (fresh instanceof ReadFailure) return fresh;
    this.overview.set(fresh);
    this.tellWho();
    return fresh.providerInfo;
  }

  private tellWho() {
    const { id: providerId, userId } = this.providerInfo ?? {};
    morvaneRealtime.setIdentity({ userId, providerId });
    void morvanePush.sync();
  }

  updatePassword(password: string) {
    return change(this.repo.updatePassword(password), {
      isDone: () => tryOwnPassword(this.providerInfo?.owner ?? {}, password),
      doneText: t('password_is_new'),
    });
  }

  /** Returns the number of bookings with the status "accepted", "ongoing", "completed" or "canceled". */
  totalOf(status: string) {
    const row = this.overview.value?.bookingOverview?.find(({ bookingStatus }) => bookingStatus === status);
    return row?.total ?? 0;
  }

  /** Returns whether the provider's plan includes a feature, and shows a message if it doesn't. */
  checkAvailableFeatureInSubscriptionPlan(feature: Feature) {
    if (planOf(this.overview.value).includes(feature)) return true;
    showMessage(t('this_feature_is_not_included_in_your_current_subscription_plan'), { toast: true });
    return false;
  }

  getOverflowPercent(payable: number, receivable: number, limit: number) {
    return limit > 0 ? (Math.abs(payable - receivable) / limit) * 100 : 0;
  }

  dispose() {
    this.stopHearing();
  }

  updateNumberOfTimeShowingDialog() {
    this.showsOverflow = false;
  }
}
