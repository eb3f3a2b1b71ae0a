import { observable } from 'mobx';

import { ApiClient } from '#/customer/api/api-client';
import { askForUser, UserController } from '#/customer/feature/profile/user-controller';
import type { UserInfoModel } from '#/customer/feature/profile/user-info-model';
import { network } from '#/platform/network';
import { ask, orSayWhy } from '#/shared/api/ask';
import { change, type Outcome, whenDone, whether } from '#/shared/api/change';
import { Load } from '#/shared/api/load';
import { BusinessPages, PageDetailsModel } from '#/shared/html/page-details';
import { news } from '#/shared/news/news';
import { openPaymentPage } from '#/shared/payment/pay-online';
import { record, text } from '#/shared/records/record';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { questionBeingDone } from '#/ui/panels/confirm';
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

  /** Subscribes to a plan. A free plan has no `paymentMethod`. */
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

/** Returns a text that identifies a subscription. It changes even if the customer renews the same plan. */
const markOf = ({ subscribedPlan: { id, expireDate } = {} }: UserInfoModel) => [id, expireDate].join(' ');

const hasOtherPlan = (user: UserInfoModel, before: string) =>
  user.subscribedPlan !== undefined && markOf(user) !== before;

/** The customer's subscription, and the plans to choose from. */
export class SubscriptionController {
  readonly subscriptionModel = new Load<SubscriptionModel>();
  readonly terms = new BusinessPages(
    () => () => ask(this.repo.getSubscriptionTerms(), PageDetailsModel.read),
  );
  @observable private accessor chosenPlan: string | undefined;
  private readonly repo = find(SubscriptionRepo);

  getSubscriptionList() {
    return this.subscriptionModel.from(() =>
      ask(this.repo.getSubscriptionList(), SubscriptionModel.fromJson),
    );
  }

  /**
   * The selected plan. Until the customer selects one, this is the customer's own plan or the first available
   * one.
   */
  get plan(): Plans | undefined {
    const { plans = [] } = this.subscriptionModel.value ?? {};
    const own = find(UserController).userInfoModel?.subscribedPlan?.subscriptionPlanId;
    const open = plans.filter(({ isActive }) => isActive !== false);
    return (
      plans.find(({ id }) => id === this.chosenPlan) ??
      open.find(({ id }) => id === own) ??
      open[0] ??
      plans[0]
    );
  }

  choosePlan(id: string | undefined) {
    this.chosenPlan = id;
  }

  /**
   * Text that identifies the current subscription. It is compared before a payment, because another
   * subscription may have started meanwhile.
   */
  get running() {
    const user = find(UserController).userInfoModel;
    return user && markOf(user);
  }

  /** Subscribes to a plan. If it is paid online, opens the payment page. */
  async paySubscriptionAmount(
    { id = '' }: Plans,
    paymentMethod = '',
    shown = this.running,
  ): Promise<Outcome> {
    const { here } = navigator;
    const user = await orSayWhy(askForUser());
    if (!user || here.isLeft) return false;
    // If a plan has already started, don't pay again. Another tab may have paid for it, or a request whose
    // response got lost.
    const before = shown ?? markOf(user);
    if (hasOtherPlan(user, before)) return SubscriptionHelper.planBegun();
    const isOnline = paymentMethod !== '' && paymentMethod !== 'wallet';
    const sent = this.repo.paySubscriptionAmount(id, paymentMethod);
    const taken = change(sent, { isDone: isOnline ? undefined : () => this.hasBegun(before) });
    if (!isOnline) return whenDone(taken, () => SubscriptionHelper.planBegun(here));
    if ((await taken) !== true) return false;
    const { redirectLink } = Started.fromJson((await sent).content);
    if (here.isLeft) return false;
    if (redirectLink)
      return openPaymentPage(redirectLink, { purpose: 'subscription_plan', about: { before, plan: id } });
    showMessage(t('payment_page_not_opened'));
    return false;
  }

  /**
   * Asks the server whether another subscription has started since `before`; undefined if the server doesn't
   * respond.
   */
  hasBegun(before = '') {
    return whether(askForUser(), (user) => hasOtherPlan(user, before));
  }

  /** Ends the customer's plan. If another plan has replaced the one that was `shown`, ends nothing. */
  async cancelSubscription(shown = this.running): Promise<Outcome> {
    const question = questionBeingDone();
    const user = await orSayWhy(askForUser());
    if (!user) return false;
    // Don't cancel a plan that the customer has just bought on another device.
    if (shown !== undefined && hasOtherPlan(user, shown)) {
      question?.close(false);
      news.tell('plan', {});
      showMessage(t('plan_changed_look_again'), { type: 'info' });
      return false;
    }
    const over = change(this.repo.cancelSubscription(), {
      about: { plan: {} },
      isDone: () => whether(askForUser(), ({ subscribedPlan }) => !subscribedPlan),
      doneText: t('subscription_cancelled_successfully'),
    });
    const users = find(UserController);
    return whenDone(over, () => {
      // Remove the plan from the loaded profile, because the request for the new profile may fail.
      users.correct({ subscribedPlan: undefined });
      void users.getUserInfo();
    });
  }
}
