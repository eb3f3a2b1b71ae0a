import { observable } from 'mobx';

import { ApiClient } from '#/customer/api/api-client';
import { UserController } from '#/customer/feature/profile/user-controller';
import type { UserInfoModel } from '#/customer/feature/profile/user-info-model';
import { network } from '#/platform/network';
import { succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { ask } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { BusinessPages, PageDetailsModel } from '#/shared/html/page-details';
import { openPaymentPage } from '#/shared/payment/pay-online';
import { record, text } from '#/shared/records/record';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { SubscriptionHelper } from './subscription-helper';
import { type Plans, SubscriptionModel } from './subscription-model';

export class SubscriptionRepo {
  private readonly apiClient = find(ApiClient);

  getSubscriptionTerms() {
    return this.apiClient.getData('/api/v1/customer/subscription/terms-and-conditions');
  }

  getSubscriptionList() {
    return this.apiClient.getData('/api/v1/customer/subscription/details');
  }

  /** A free plan names no payment. */
  paySubscriptionAmount(planId: string, paymentMethod = '') {
    return this.apiClient.postData('/api/v1/customer/subscription/subscribe', {
      plan_id: planId,
      payment_method: paymentMethod,
      payment_platform: paymentMethod && 'app',
      callback: paymentMethod && network.origin,
    });
  }

  cancelSubscription() {
    return this.apiClient.postData('/api/v1/customer/subscription/cancel', {});
  }
}

const Started = record({ redirectLink: text });

/** Tells the plan that runs from the one before it, also when the same one was renewed. */
const markOf = ({ subscribedPlan: { id, expireDate } = {} }: UserInfoModel) => [id, expireDate].join(' ');

const hasOtherPlan = (user: UserInfoModel, before: string) =>
  user.subscribedPlan !== undefined && markOf(user) !== before;

/** The plans that make a customer a pro member. */
export class SubscriptionController {
  readonly subscriptionModel = new Load<SubscriptionModel>();
  readonly terms = new BusinessPages(
    () => () => ask(this.repo.getSubscriptionTerms(), PageDetailsModel.read),
  );
  /** While a plan is being taken or ended. */
  @observable accessor isLoading = false;
  @observable private accessor chosenPlan: string | undefined;
  private readonly repo = find(SubscriptionRepo);

  getSubscriptionList() {
    return this.subscriptionModel.from(() => ask(this.repo.getSubscriptionList(), SubscriptionModel.read));
  }

  /** The plan that is looked at: the customer's own, or the first, until another one is chosen. */
  get plan(): Plans | undefined {
    const { plans = [] } = this.subscriptionModel.value ?? {};
    const wanted = this.chosenPlan ?? find(UserController).userInfoModel?.subscribedPlan?.subscriptionPlanId;
    return plans.find(({ id }) => id === wanted) ?? plans[0];
  }

  choosePlan(id: string | undefined) {
    this.chosenPlan = id;
  }

  /** What runs as far as is known: whoever decides to pay remembers it. */
  get running() {
    const user = find(UserController).userInfoModel;
    return user && markOf(user);
  }

  /** Takes a plan; online it leads to the payment page first. False when nothing has come of it. */
  async paySubscriptionAmount({ id = '' }: Plans, paymentMethod?: string, before = this.running) {
    if (this.isLoading) return false;
    this.isLoading = true;
    try {
      return await this.take(id, paymentMethod, before);
    } finally {
      this.isLoading = false;
    }
  }

  private async take(planId: string, paymentMethod = '', shown?: string) {
    const user = await find(UserController).refresh();
    if (!user) {
      showMessage(t('connection_to_api_server_failed'));
      return false;
    }
    // Another tab, or a request whose answer got lost, may have begun a plan since.
    const before = shown ?? markOf(user);
    if (hasOtherPlan(user, before)) return this.welcome();
    const answer = await this.repo.paySubscriptionAmount(planId, paymentMethod);
    if (answer.isFailure && (await this.hasBegun(before))) return this.welcome();
    if (!succeeded(answer)) {
      ApiChecker.checkApi(answer);
      return false;
    }
    const { redirectLink } = Started.fromJson(answer.content);
    if (redirectLink)
      return openPaymentPage(redirectLink, { purpose: 'subscription_plan', about: { before } });
    // Whoever pays online has paid nothing yet.
    if (paymentMethod && paymentMethod !== 'wallet') {
      showMessage(t('payment_page_not_opened'));
      return false;
    }
    return this.welcome();
  }

  private welcome() {
    SubscriptionHelper.planBegun();
    return true;
  }

  /** Whether a plan has begun since, or anew; undefined while nobody knows. */
  async hasBegun(before = '') {
    const user = await find(UserController).refresh();
    return user && hasOtherPlan(user, before);
  }

  async cancelSubscription() {
    this.isLoading = true;
    const users = find(UserController);
    const answer = await this.repo.cancelSubscription();
    // Only the answer may be lost.
    const isOver = succeeded(answer) || (answer.isFailure && (await this.hasNoPlan()));
    this.isLoading = false;
    if (!isOver) {
      ApiChecker.checkApi(answer);
      return false;
    }
    // The stored profile still has the plan, and stays if the fresh one doesn't come.
    users.setUserInfoModelData(users.userInfoModel && { ...users.userInfoModel, subscribedPlan: undefined });
    void users.getUserInfo();
    showMessage(t('subscription_cancelled_successfully'), { type: 'success' });
    return true;
  }

  private async hasNoPlan() {
    const user = await find(UserController).refresh();
    return user !== undefined && user.subscribedPlan === undefined;
  }
}
