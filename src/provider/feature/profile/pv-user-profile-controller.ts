import { observable } from 'mobx';

import { planOf } from '#/provider/feature/subscription/plan';
import { type Answer, succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { ask, Refusal } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import type { MultipartBody } from '#/shared/api/request-client';
import { news } from '#/shared/news/news';
import { morvanePush } from '#/shared/push/push-hub';
import { morvaneRealtime } from '#/shared/realtime/realtime';
import { DataSyncHelper } from '#/shared/store/data-sync-helper';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { Overview, type ProviderInfo } from './overview-model';
import { PvUserRepo } from './pv-user-repo';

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

/** Knows the provider who is signed in: the business, its plan, and what it owes. */
export class PvUserProfileController {
  readonly overview = new Load<Overview>();
  /** Whether the provider is still to be told that much of the platform's cash is in hand. */
  @observable accessor showsOverflow = true;

  private readonly repo = find(PvUserRepo);
  private asked: Promise<unknown> | undefined;

  /** A package counts how many kinds of services the provider may still add. */
  private readonly stopHearing = news.on('offer', () => {
    if (this.subscriptionInfo?.status === 'subscription_base') void this.getProviderInfo({ reload: true });
  });

  get providerInfo() {
    return this.overview.value?.providerInfo;
  }

  get subscriptionInfo() {
    return this.overview.value?.subscriptionInfo;
  }

  /** Says whether a profile is held afterwards. Without `reload` a known one will do. */
  async getProviderInfo({ reload = false } = {}) {
    if (reload || !this.asked || this.overview.failed) this.asked = this.load();
    await this.asked;
    return this.overview.value !== undefined;
  }

  private async load() {
    const stored = DataSyncHelper.ask((source) => this.repo.getProviderInfo(source), Overview.read);
    if (await this.overview.from(stored)) this.tellWho();
  }

  /** The business as the server has it now, or why that can't be had. */
  async fetchProviderInfo() {
    const fresh = await ask(this.repo.getProviderInfo('client') as Promise<Answer>, Overview.read);
    if (fresh instanceof Refusal) return fresh;
    this.overview.set(fresh);
    this.tellWho();
    return fresh.providerInfo;
  }

  private tellWho() {
    const { id: providerId, userId } = this.providerInfo ?? {};
    morvaneRealtime.setIdentity({ userId, providerId });
    void morvanePush.sync();
  }

  /** Says whether the server took what the business says about itself. */
  async updateProfile(fields: Record<string, string>, files: readonly MultipartBody[]) {
    const before = picturesOf(this.providerInfo);
    const answer = await this.repo.updateProfile(fields, files);
    if (answer.isFailure && files.length > 0) {
      // Perhaps only the answer got lost. Sent once more, the pictures would be there twice.
      const now = await this.fetchProviderInfo();
      if (now && !(now instanceof Refusal) && picturesOf(now) !== before) return true;
    }
    return isDone(answer);
  }

  async updatePassword(password: string) {
    return isDone(await this.repo.updatePassword(password));
  }

  /** How many of the provider's bookings have come to "accepted", "ongoing", "completed" or "canceled". */
  totalOf(status: string) {
    const row = this.overview.value?.bookingOverview?.find(({ bookingStatus }) => bookingStatus === status);
    return row?.total ?? 0;
  }

  /** Whether the provider's plan includes a feature. If not, the provider is told. */
  checkAvailableFeatureInSubscriptionPlan(feature: Feature) {
    if (planOf(this.overview.value).includes(feature)) return true;
    showMessage(t('this_feature_is_not_included_in_your_current_subscription_plan'), { toast: true });
    return false;
  }

  /** How much of the cash limit the difference between the two debts takes up. */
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

const picturesOf = ({ logoFullPath, coverImageFullPath, owner }: ProviderInfo = {}) =>
  JSON.stringify([
    logoFullPath,
    coverImageFullPath,
    owner?.identificationImageFullPath,
    owner?.additionalData,
  ]);

/** If not, the user is told why. */
function isDone(answer: Answer) {
  if (succeeded(answer)) return true;
  ApiChecker.checkApi(answer);
  return false;
}
