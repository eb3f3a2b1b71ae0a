/*
 * Shows a provider with a package what they have, what comes next and how to cancel. The profile
 * supplies the bought package and its renewal, while `plan` from the subscription controller
 * supplies the judged facts: days left, paid, trial or canceled. The rows, the chip and the
 * colored note each draw their own conclusion from `plan`, so a new state of a plan has to be
 * handled in all three. Canceling goes through a question first.
 */
import { TriangleAlert } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { configuration } from '#/provider/api/configuration';
import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { Images } from '#/provider/images';
import { PriceConverter } from '#/shared/money/price-converter';
import { showDay } from '#/shared/time/show';
import { Button } from '#/ui/button';
import { Chip } from '#/ui/chip';
import { Row, Rows } from '#/ui/lists/rows';
import { confirm } from '#/ui/panels/confirm';
import { find } from '#/ui/registry';
import { richText } from '#/ui/rich-text';
import { digits, t } from '#/ui/texts';

import { boughtPackage, type Plan, withVat } from './plan';
import { PlanFeatures } from './plan-features';
import { PvBusinessSubscriptionController } from './pv-business-subscription-controller';
import { planEndTitle } from './trial-end-bottom-sheet';

/** The provider's current package: its features, its price, its end and the renewal. */
export const BusinessPlanDetailsWidget = observer(function BusinessPlanDetailsWidget() {
  const { subscriptionInfo = {} } = find(PvUserProfileController);
  const plans = find(PvBusinessSubscriptionController);
  // `own` is the package already bought and `next` the one that a renewal would bring. Name and
  // description come from `next` if it has them, the features and limits from `own` alone.
  const { subscribedPackageDetails: own, renewalPackageDetails: next = {}, applicableVat } = subscriptionInfo;
  const { plan } = plans;
  const { price, duration: bought = 0 } = boughtPackage(own);
  // After an early renewal, `bought` includes days of the old period. So prefer `next.duration`.
  const { price: nextPrice = 0, duration = bought } = next;
  const state = stateOf(plan);

  // Sends nothing itself. The request is handed to the dialog as `run`, and `daysLeft` tells the
  // user how long the plan would have gone on.
  const cancel = () =>
    confirm({
      picture: Images.ignore,
      title: t('end_plan_question'),
      description: t('if_you_cancel_the_subscription_after', { days: plan.daysLeft }),
      yes: t('cancel_subscription'),
      danger: true,
      run: () => plans.cancelSubscription(),
    });
  // The first row tests for expiry before cancellation: a canceled plan with 0 days left reads
  // "expired", with 5 days left "plan_ends_on". A canceled plan has no next bill, so that row is
  // left out. The button to cancel needs a package, a plan that isn't canceled yet and at least 1
  // day left.
  return (
    <div className="flex flex-col">
      <Rows title={t('billing_details')}>
        <Row
          picture={<Sign of={Images.nextBillingIcon} />}
          title={t(plan.daysLeft <= 0 ? 'expired' : plan.isCanceled ? 'plan_ends_on' : 'next_billing_date')}
          value={<Value>{showDay(plan.end) || '-'}</Value>}
        />
        {!plan.isCanceled && (
          <Row
            picture={<Sign of={Images.totalBillingIcon} />}
            title={t('next_renewal_bill(vat_included)')}
            value={<Value>{PriceConverter.exactly(withVat(nextPrice, applicableVat))}</Value>}
          />
        )}
        <Row
          picture={<Sign of={Images.numberUsersIcon} />}
          title={t('total_subscription_taken')}
          value={<Value>{digits(own?.numberOfUses ?? 0)}</Value>}
        />
      </Rows>
      <section className="mt-6">
        <h2 className="text-large mb-2.5 flex items-center gap-2 font-bold">
          {t('package_overview')} {state && <Chip tone="danger">{t(state)}</Chip>}
        </h2>
        <div className="card p-4">
          <div className="flex flex-wrap items-baseline justify-between gap-x-4">
            <h3 className="text-brand text-large font-bold">{next.name ?? own?.packageName}</h3>
            <p>
              <b dir="ltr">{PriceConverter.exactly(price)}</b>{' '}
              <span className="text-hint">/ {t('days_count', { count: duration })}</span>
            </p>
          </div>
          <p className="text-hint mt-1 line-clamp-5">{next.description ?? own?.description}</p>
          <Outlook plan={plan} />
          {own && (
            <PlanFeatures features={own.featureList} limits={own.featureLimit} left={own.featureLimitLeft} />
          )}
        </div>
      </section>
      {own && !plan.isCanceled && plan.daysLeft >= 1 && (
        <Button look="plain" className="text-danger mx-auto mt-3" onClick={() => void cancel()}>
          {t('cancel_subscription')}
        </Button>
      )}
    </div>
  );
});

const Sign = ({ of: picture }: { of: string }) => (
  <img src={picture} alt="" className="size-7 object-contain" />
);
const Value = ({ children }: { children: string }) => <b className="text-ink">{children}</b>;

/**
 * The order of the tests matters: unpaid wins over expired, and expired over canceled. A trial is
 * not unpaid, although its `isPaid` may be false. `undefined` means that there is nothing to point
 * out, and the heading then has no chip.
 */
function stateOf({ isPaid, isTrial, daysLeft, isCanceled }: Plan) {
  if (!isPaid && !isTrial) return 'unpaid';
  if (daysLeft <= 0) return 'expired';
  return isCanceled ? 'canceled' : undefined;
}

/** Note on the end of the plan. It becomes a warning when the end is near. */
const Outlook = observer(function Outlook({ plan }: { plan: Plan }) {
  const { isPaid, isTrial, isCanceled, daysLeft, end } = plan;
  const isUnpaid = !isPaid && !isTrial;
  // An unpaid plan counts as over however many days it has left.
  const isOver = isUnpaid || daysLeft <= 0;
  // A running plan without an end has no day to name, so only a gap is left. A plan that is over
  // goes on, because its text needs no date.
  if (!isOver && !end) return <div className="h-4" />;
  // With a `deadlineWarning` of 5, the note turns red at 5 days left and is still grey at 6.
  // Without that setting the limit is 0, which a running plan can't meet, so only a cancellation
  // or the end itself warns.
  const warns = isOver || isCanceled || daysLeft <= (configuration().deadlineWarning ?? 0);
  return (
    <div
      className={`my-4 flex gap-2.5 rounded-[10px] p-3 ${warns ? 'bg-danger/10 text-danger' : 'bg-soft text-hint'}`}
    >
      {warns && <TriangleAlert size={20} className="mt-0.5 shrink-0" aria-hidden />}
      {isOver ? (
        <p>
          <b className="block">{planEndTitle(plan)}</b>
          {t(isUnpaid ? 'unpaid_subscription_message' : 'purchase_subscription_message')}
        </p>
      ) : isCanceled ? (
        t('plan_is_canceled')
      ) : (
        <p>
          {richText(
            t(
              isTrial
                ? 'your_subscription_trial_period_is_ending_soon_please_renew_before'
                : 'your_subscription_is_ending_soon_please_renew_before',
            ),
            { day: <span lang="en">{showDay(end)}</span> },
          )}
        </p>
      )}
    </div>
  );
});
