/*
 * Lets the customer compare the pro plans and take one. SubscriptionController holds the list and
 * the selected plan, so a tap on a plan button changes the shared selection and the price card,
 * the main button and its text follow. Taking a plan first asks about days that would be lost,
 * then either opens the payment dialog or subscribes directly. The questions and the terms link
 * below are exported for use elsewhere too.
 */
import { BadgeCheck, CircleCheck, Crown } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { UserController } from '#/customer/feature/profile/user-controller';
import { Loaded } from '#/shared/api/loaded';
import { PageView } from '#/shared/html/page-view';
import { NoDataScreen } from '#/shared/images/no-data';
import { PriceConverter } from '#/shared/money/price-converter';
import { useFresh } from '#/shared/news/use-fresh';
import { Button } from '#/ui/button';
import { useLayer } from '#/ui/layer';
import { Expandable } from '#/ui/lists/expandable';
import { navigator } from '#/ui/navigator';
import { confirm } from '#/ui/panels/confirm';
import { find } from '#/ui/registry';
import { Skeleton } from '#/ui/status/skeleton';
import { t, translate } from '#/ui/texts';

import { SubscriptionController } from './subscription-controller';
import type { Benefits, Plans, SubscriptionModel } from './subscription-model';
import { openSubscriptionPayment } from './subscription-payment-dialog';

/**
 * Names a single benefit, even if several are active: the discount wins over the coupon, and the
 * service fee is what remains. With a discount of 10 and an active coupon, the text is about the
 * 10 percent. The default `{}` covers a model without benefits.
 */
export function benefitText({ discount, coupon, serviceFee }: Benefits = {}) {
  if (discount?.status) return t('you_can_able_discount', { percent: discount.discount ?? 0 });
  if (coupon?.status) return t('you_can_able_coupon_from_coupon_list');
  // Prefers the label that came with the benefit, and translates the type only if there is none.
  return t('you_can_able_service', { benefit: serviceFee?.label ?? translate(serviceFee?.type ?? '') });
}

/** Choice of the pro plans with their prices and benefits, and a button to subscribe. */
export const ProPlanChooser = observer(function ProPlanChooser() {
  const subscriptions = find(SubscriptionController);
  const layer = useLayer();
  useFresh(() => subscriptions.getSubscriptionList(), ['plan']);
  // Forget the selected plan only when this page closes, not when another page covers it.
  useEffect(
    () => () => {
      // `layer.open` is read when the cleanup runs, not when the effect starts, because only then
      // does it tell whether the page is closing.
      if (!layer.open) subscriptions.choosePlan(undefined);
    },
    [layer, subscriptions],
  );
  // `Chooser` needs a plan, so a list that has loaded without any selected plan shows the empty
  // screen instead.
  return (
    <Loaded load={subscriptions.subscriptionModel} placeholder={<ChooserSkeleton />}>
      {(model) =>
        subscriptions.plan ? (
          <Chooser model={model} plan={subscriptions.plan} />
        ) : (
          <NoDataScreen text="no_data_found" />
        )
      }
    </Loaded>
  );
});

/**
 * Follows the layout of `Chooser`, with a row for the plans, the price card and the button, so
 * that the content moves little when it arrives.
 */
const ChooserSkeleton = () => (
  <div aria-busy className="flex flex-col gap-4">
    <div className="grid grid-cols-3 gap-2 *:h-12 *:rounded-xl">
      <Skeleton className="" />
      <Skeleton className="" />
      <Skeleton className="" />
    </div>
    <Skeleton className="h-47 rounded-2xl" />
    <Skeleton className="h-11.5 rounded-lg" />
  </div>
);

/**
 * `plan` is the selected plan, while `own` below is the one the customer already has. They can be
 * the same, which makes the action a renewal.
 */
const Chooser = observer(function Chooser({ model, plan }: { model: SubscriptionModel; plan: Plans }) {
  const subscriptions = find(SubscriptionController);
  // Until the user's data is there, `own` is undefined and `left` is 0, so the customer is treated
  // as having no plan.
  const { subscribedPlan: own, currentPlanRemainingDays: left = 0 } =
    find(UserController).userInfoModel ?? {};
  // Any type other than 'paid' counts as free: the card shows no price and no payment dialog
  // opens.
  const isPaid = plan.type === 'paid';
  const take = async () => {
    // Asks only while a plan is running: with 12 days left the dialog appears, with 0 it doesn't.
    // If the customer declines, nothing has been selected or sent yet.
    if (own && left > 0 && !(await askToLoseDays(own.planName, left))) return;
    // Select this plan explicitly, or another one may become selected when the list reloads.
    subscriptions.choosePlan(plan.id);
    // A paid plan only opens the dialog here, and the payment continues there. A free one has
    // nothing to pay, so the request goes out at once and `take` lasts until it ends.
    if (isPaid) openSubscriptionPayment(plan);
    else await subscriptions.paySubscriptionAmount(plan);
  };
  return (
    <div className="flex flex-col gap-4">
      <div role="group" aria-label={t('select_package')} className="flex flex-wrap gap-2">
        {model.plans?.map(({ id = '', planName }) => (
          <button
            key={id}
            type="button"
            aria-pressed={id === plan.id}
            onClick={() => subscriptions.choosePlan(id)}
            className="border-edge aria-pressed:border-accent aria-pressed:bg-accent/10 aria-pressed:text-brand relative flex min-h-12 flex-auto items-center justify-center rounded-xl border px-4 font-medium wrap-anywhere"
          >
            {planName}
            {/* The badge is on the corner, so that the button keeps its size when the badge appears. */}
            {id === own?.subscriptionPlanId && (
              <BadgeCheck
                size={20}
                aria-label={t('your_plan')}
                className="text-accent bg-card absolute -end-2 -top-2 rounded-full"
              />
            )}
          </button>
        ))}
      </div>
      <section className="rounded-2xl bg-linear-to-br from-[#7a3fd6] to-[#4a1f96] p-5 text-white">
        <p className="flex items-center gap-2 font-medium">
          <Crown size={20} aria-hidden /> {t('pro_member')}
        </p>
        <p className="mt-3 text-[2rem] leading-tight font-bold">
          {isPaid ? PriceConverter.exactly(plan.price) : t('free')}
        </p>
        <p className="text-white/85">{t('for_days', { days: plan.durationDays ?? 0 })}</p>
        <p className="mt-4 flex gap-2">
          <CircleCheck size={20} className="mt-0.5 shrink-0" aria-hidden />
          <span>
            <b>{benefitText(model.benefits)}</b>
            <span className="text-small block text-white/85">{t('applied_automatically_at_checkout')}</span>
          </span>
        </p>
      </section>
      <Button
        wide
        // A plan is inactive if Morvane has ended it, or if it is a trial that the customer has already had.
        disabled={plan.isActive === false}
        onClick={take}
      >
        {t(buttonText(plan, own?.subscriptionPlanId))}
      </Button>
      <PlanQuestions faqs={model.faqs} />
      <TermsLink />
    </div>
  );
});

/**
 * Asks before a new plan replaces the running one. The remaining days are lost, even if it is the same plan.
 */
const askToLoseDays = (plan = '', days: number) =>
  confirm({
    title: t('plan_still_runs', { plan }),
    description: t('days_left_are_lost', { days }),
    yes: t('yes_continue'),
    no: t('not_now'),
  });

/**
 * Returns a key for `t`, not the text itself. Without an own plan, the type decides between taking
 * a plan and starting a trial. Otherwise only the ids count: with own plan 'a', selecting 'a'
 * gives 'renew_subscription' and 'b' gives 'shift_plan', whatever their types.
 */
function buttonText({ id, type }: Plans, ownPlan: string | undefined) {
  if (!ownPlan) return type === 'paid' ? 'take_plan' : 'start_free_trial';
  return id === ownPlan ? 'renew_subscription' : 'shift_plan';
}

export const PlanQuestions = observer(function PlanQuestions({ faqs = [] }: Pick<SubscriptionModel, 'faqs'>) {
  // Leaves out the heading too when there are no questions, or when the model has no `faqs` and
  // the default applies.
  if (faqs.length === 0) return null;
  return (
    <section>
      <h2 className="text-large mt-2 font-bold">{t('frequently_asked_questions')}</h2>
      <div className="divide-line divide-y">
        {faqs.map(({ id, question, answer }) => (
          <Expandable key={id} title={question}>
            <p className="text-hint whitespace-pre-line">{answer}</p>
          </Expandable>
        ))}
      </div>
    </section>
  );
});

export const TermsLink = observer(function TermsLink() {
  // The sheet's content is created on the click, so PageView and its terms aren't mounted before
  // somebody wants to read them.
  const open = () =>
    navigator.sheet(
      <div className="p-5">
        <PageView source={find(SubscriptionController).terms} pageKey="terms" />
      </div>,
      { title: t('terms_and_conditions') },
    );
  return (
    <button type="button" className="link mx-auto min-h-11 px-3" onClick={open}>
      {t('terms_and_conditions')}
    </button>
  );
});
