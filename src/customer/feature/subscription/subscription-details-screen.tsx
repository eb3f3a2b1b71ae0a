/*
 * Shows the customer's own plan if the loaded profile has one, and otherwise an empty view that
 * can lead to the page of plans. The profile alone decides between the two. The benefits and
 * questions come from the subscription list, which has its own Loaded further down, so the plan's
 * figures don't depend on that request. Cancelling goes through the controller, which corrects the
 * same profile that this page shows.
 */
import { BadgeCheck, Crown } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { configuration } from '#/customer/api/configuration';
import { UserController } from '#/customer/feature/profile/user-controller';
import type { UserInfoModel } from '#/customer/feature/profile/user-info-model';
import { pages } from '#/customer/pages';
import { whenDone } from '#/shared/api/change';
import { changeOnYes } from '#/shared/api/change-on-yes';
import { Loaded } from '#/shared/api/loaded';
import { methodName } from '#/shared/booking/payment-method';
import { PriceConverter } from '#/shared/money/price-converter';
import { useFresh } from '#/shared/news/use-fresh';
import { readInDhaka } from '#/shared/time/read';
import { showDay } from '#/shared/time/show';
import { Button } from '#/ui/button';
import { Chip } from '#/ui/chip';
import { useLayer } from '#/ui/layer';
import { Row, Rows } from '#/ui/lists/rows';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { digits, t } from '#/ui/texts';
import { word } from '#/ui/words';

import { benefitText, PlanQuestions, TermsLink } from './pro-plan-chooser';
import { SubscriptionController } from './subscription-controller';

/**
 * Starts both requests together. The page uses the same function for its refresh and for news
 * about the plan.
 */
const load = () =>
  Promise.all([find(UserController).getUserInfo(), find(SubscriptionController).getSubscriptionList()]);

/** Page of the customer's own pro plan, with its savings, its end, and a button to cancel it. */
export default observer(function SubscriptionDetailsScreen() {
  // The 'plan' news is told when a plan has begun, and when a cancellation finds that another plan
  // has replaced the one shown.
  useFresh(load, ['plan']);
  // After a cancellation the profile has no subscribedPlan, so the empty view takes the place of
  // the plan. Its button appears only if the configuration enables the pro membership.
  return (
    <Screen title={t('my_subscription')} cards width={720} onRefresh={load}>
      <Loaded load={find(UserController).userInfo}>
        {(user) =>
          user.subscribedPlan ? (
            <OwnPlan user={user} />
          ) : (
            <EmptyView picture={<Crown />} title={t('no_plan_yet')} text={t('unlock_exclusive_benefits')}>
              {configuration().isProMemberFeatureEnabled && (
                <Button onClick={() => navigator.replace(pages.subscriptions({}))}>
                  {t('subscribe_now')}
                </Button>
              )}
            </EmptyView>
          )
        }
      </Loaded>
    </Screen>
  );
});

const OwnPlan = observer(function OwnPlan({ user }: { user: UserInfoModel }) {
  const layer = useLayer();
  const subscriptions = find(SubscriptionController);
  // The page renders this part only for a user with a subscribedPlan, so the empty default just
  // satisfies the type. Missing totals count as 0.
  const { subscribedPlan = {}, currentPlanTotalSaved = 0, currentPlanTotalOrders = 0 } = user;
  const { planName, startDate, expireDate, paidBy = '' } = subscribedPlan;
  const { isProMemberFeatureEnabled } = configuration();

  const cancel = () => {
    // Read before the question opens, because the profile may be reloaded while the customer
    // decides. If the plan is renewed meanwhile, its expireDate changes and with it the mark, even
    // if the id stays the same. The controller then sees the difference and ends nothing.
    const shown = subscriptions.running;
    const ended = changeOnYes({
      title: t('end_plan_question'),
      description: t('are_you_want_to_cancel_subscription'),
      yes: t('cancel_subscription'),
      no: word('no'),
      danger: true,
      // The controller looks up the question being done, so that it can close it with false if the
      // plan has changed. It must therefore be called from within the question, with the mark
      // taken earlier.
      run: () => subscriptions.cancelSubscription(shown),
    });
    return whenDone(ended, () => {
      // The page of plans opens only while this page is on top, so a customer who has opened
      // something else meanwhile isn't taken away from it. This page closes in both cases, because
      // its plan is gone.
      if (isProMemberFeatureEnabled && layer.isOnTop) navigator.to(pages.subscriptions({}));
      layer.close();
    });
  };

  // Both dates are read as Dhaka time, whatever the time zone of the device. The remaining days
  // are taken from the profile, not calculated from these dates, and show as 0 if missing.
  // Renewing has no request of its own here: it leads to the same page of plans as a first
  // subscription.
  return (
    <div className="flex flex-col gap-4">
      <section className="card p-5">
        <h2 className="text-extra-large flex items-center gap-2 font-bold">
          <span className="min-w-0 wrap-anywhere">{planName}</span> <Chip tone="success">{t('active')}</Chip>
        </h2>
        <dl className="mt-4 grid grid-cols-2 gap-3 text-center">
          <Figure value={PriceConverter.exactly(currentPlanTotalSaved)} label={t('total_saved')} />
          <Figure value={digits(currentPlanTotalOrders)} label={t('orders_placed')} />
        </dl>
      </section>
      <Rows>
        <Row title={t('active_since')} value={<span lang="en">{showDay(readInDhaka(startDate))}</span>} />
        <Row title={t('expires_on')} value={<span lang="en">{showDay(readInDhaka(expireDate))}</span>} />
        <Row title={t('days_remaining')} value={digits(user.currentPlanRemainingDays ?? 0)} />
        <Row title={t('paid_by')} value={methodName(paidBy)} />
      </Rows>
      <div className="flex flex-wrap gap-3 *:flex-1">
        <Button look="outlined" onClick={cancel}>
          {t('cancel_subscription')}
        </Button>
        {isProMemberFeatureEnabled && (
          <Button onClick={() => navigator.to(pages.subscriptions({}))}>{t('renew_subscription')}</Button>
        )}
      </div>
      <section className="card px-5 py-4">
        <Loaded load={subscriptions.subscriptionModel}>
          {({ benefits, faqs }) => (
            <>
              <h2 className="text-large font-bold">{t('package_benefits')}</h2>
              <p className="mt-2 flex gap-2">
                <BadgeCheck size={20} className="text-accent shrink-0" aria-hidden />
                {benefitText(benefits)}
              </p>
              <div className="mt-4">
                <PlanQuestions faqs={faqs} />
              </div>
            </>
          )}
        </Loaded>
      </section>
      <TermsLink />
    </div>
  );
});

/**
 * The term comes before its value in the markup, as a description list requires, and
 * flex-col-reverse shows the value above it.
 */
const Figure = ({ value, label }: { value: string; label: string }) => (
  <div className="bg-soft flex flex-col-reverse rounded-xl py-3">
    <dt className="text-hint text-small">{label}</dt>
    <dd className="text-large font-bold">{value}</dd>
  </div>
);
