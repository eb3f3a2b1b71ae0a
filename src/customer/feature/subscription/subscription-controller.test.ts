/*
 * Runs the subscription controller against a simulated backend and compares three things: what the
 * controller returns, what the loaded profile says and what the backend has stored. Each test
 * signs in a customer with customerApp before it looks up controllers with find, and the profile
 * that a test reads is the one that the controller corrects. Single responses are held back,
 * refused or lost, to reach the cases in which the app can't tell from the response alone whether
 * a plan has started or ended.
 */
import { expect, test, vi } from 'vitest';

import { startPlan } from '#/../backend/rules/plans';
import { UserController } from '#/customer/feature/profile/user-controller';
import { customerApp, loseAnswer, told } from '#/test-app';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { SubscriptionController } from './subscription-controller';

test('a plan is ended, and another one taken from the wallet, and the profile knows each at once', async () => {
  const { backend, last } = await customerApp({ as: 'customer' });
  const users = find(UserController);
  const subscriptions = find(SubscriptionController);
  // Both loads are needed, because `plan` looks up the subscriptionPlanId from the profile in the
  // list of plans.
  await Promise.all([users.getUserInfo(), subscriptions.getSubscriptionList()]);
  // A function, so that each check reads the profile as it is then, after corrections and reloads.
  const own = () => users.userInfoModel?.subscribedPlan?.subscriptionPlanId;
  expect(subscriptions.plan?.id).toBe(own());

  // The plan disappears even if the next request for the profile fails.
  const held = backend.holdNext('/api/v1/customer/subscription/cancel');
  // Not awaited here, because the response is held. The controller asks for the user before it
  // sends the cancel request, so the refusal of the profile may only be set once that request has
  // been seen. Set earlier, it could hit the first question instead of the reload that follows.
  const ended = subscriptions.cancelSubscription();
  await vi.waitFor(() => expect(last('/subscription/cancel')).toBeDefined());
  backend.refuseNext('/api/v1/customer/info', { status: 500 });
  held.release();
  expect(await ended).toBe(true);
  // The controller doesn't wait for the reload of the profile. Only after it has failed does the
  // next check prove that the plan stays removed.
  await vi.waitFor(() => expect(users.userInfo.loading).toBe(false));
  expect(own()).toBeUndefined();

  const plan = subscriptions.subscriptionModel.value?.plans?.find(({ type }) => type === 'paid');
  const balance = users.userInfoModel?.walletBalance ?? 0;
  // If the list had no paid plan, `plan &&` would give undefined and the check would fail, rather
  // than pay for nothing.
  expect(plan && (await subscriptions.paySubscriptionAmount(plan, 'wallet'))).toBe(true);
  await vi.waitFor(() => expect(own()).toBe(plan?.id));
  expect(users.userInfoModel?.walletBalance).toBe(balance - (plan?.price ?? 0));
  expect(navigator.layers.at(-1)?.kind).toBe('sheet');

  // By now the default for `shown` is the mark of the plan just taken. The controller therefore
  // finds no other plan, sends the request and returns false for the refusal, instead of reporting
  // the plan as begun.
  backend.refuseNext('/api/v1/customer/subscription/subscribe', { status: 500 });
  expect(plan && (await subscriptions.paySubscriptionAmount(plan, 'wallet'))).toBe(false);
});

test('a plan that is paid online, and got no payment page, is not called taken', async () => {
  const { backend } = await customerApp({ as: 'customer' });
  const subscriptions = find(SubscriptionController);
  await subscriptions.getSubscriptionList();
  const path = '/api/v1/customer/subscription/subscribe';
  // The request succeeds but carries no redirectLink, so the controller shows a message and
  // returns false. No success sheet opens, and the page stays the top layer.
  backend.refuseNext(path, { status: 200, code: 'default_200' });
  expect(await subscriptions.paySubscriptionAmount({ id: 'any' }, 'bkash')).toBe(false);
  expect(navigator.layers.at(-1)?.kind).toBe('page');
});

test('a plan is paid once from the wallet, also when nobody hears that it was', async () => {
  const { backend } = await customerApp({ as: 'customer' });
  const subscriptions = find(SubscriptionController);
  await Promise.all([find(UserController).getUserInfo(), subscriptions.getSubscriptionList()]);
  const plan = subscriptions.subscriptionModel.value?.plans?.find(({ type }) => type === 'paid') ?? {};
  const before = subscriptions.running;
  const balance = () => backend.state.accountBy('01711000001')?.wallet_balance;
  const left = (balance() ?? 0) - (plan.price ?? 0);
  // Both payments pass the mark from before the first one. In the second call the user's plan no
  // longer matches it, so the controller reports success without sending a request.
  const pay = () => subscriptions.paySubscriptionAmount(plan, 'wallet', before);

  loseAnswer('/subscription/subscribe');
  // The array is evaluated from left to right, so the balance is read after the payment has ended.
  expect([await pay(), balance()]).toEqual([true, left]);
  // A second payment, as from a tab that still shows the old plan, takes no money.
  expect([await pay(), balance()]).toEqual([true, left]);
});

test('a plan whose end got no answer counts as ended once the profile says so', async () => {
  await customerApp({ as: 'customer' });
  await find(UserController).getUserInfo();
  // Without a response, the controller asks for the user again and takes a missing subscribedPlan
  // as proof that the plan has ended.
  loseAnswer('/subscription/cancel');
  expect(await find(SubscriptionController).cancelSubscription()).toBe(true);
});

test('only the plan that was shown is ended, and none that another phone has paid for since', async () => {
  const { backend } = await customerApp({ as: 'customer' });
  const subscriptions = find(SubscriptionController);
  await find(UserController).getUserInfo();
  const shown = subscriptions.running;
  const account = backend.state.accountBy('01711000001')!;
  // Changes the backend directly, so the loaded profile and `shown` still refer to the earlier
  // state.
  startPlan(
    backend,
    account.id,
    backend.state.customerPlans.first(({ type }) => type === 'paid')!,
    'wallet',
    null,
  );
  expect(await subscriptions.cancelSubscription(shown)).toBe(false);
  expect(told()).toBe(t('plan_changed_look_again'));
  expect(backend.state.customerSubscriptions.all().at(-1)?.status).toBe('active');
});

test('whoever has had the free trial begins with a plan that can be taken', async () => {
  const { backend } = await customerApp({ as: 'customer' });
  const subscriptions = find(SubscriptionController);
  const account = backend.state.accountBy('01711000001')!;
  startPlan(
    backend,
    account.id,
    backend.state.customerPlans.first(({ type }) => type === 'trial')!,
    'trial',
    null,
  );
  await Promise.all([find(UserController).getUserInfo(), subscriptions.getSubscriptionList()]);
  // `plan` would return the customer's own trial if the list still offered it as active. This
  // check therefore also depends on the list that the backend sends after a trial.
  expect(subscriptions.plan?.type).toBe('paid');
});
