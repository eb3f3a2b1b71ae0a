/*
 * Shows the sheet in which a provider confirms a renewal, a move to another package or a change to
 * commission. The opener puts the sheet on the navigator and hands its result to the caller. On
 * sending, the sheet passes the change, the remembered term and the payment method on, and closes
 * itself depending on the outcome. The cards and the warning compare the chosen plan with the
 * current one, which they read from the profile and subscription controllers.
 */
import { ArrowDown, ArrowRight } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { whenDone } from '#/shared/api/change';
import { PriceConverter } from '#/shared/money/price-converter';
import { GatewayChoice, openMethods } from '#/shared/payment/gateway-sheet';
import { Button } from '#/ui/button';
import { Form } from '#/ui/fields/form';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';
import { word } from '#/ui/words';

import { changeBusinessPlan } from './change-business-plan';
import { boughtPackage, withVat } from './plan';
import { missingIn } from './plan-features';
import { PlanPrice } from './plan-price';
import { PvBusinessSubscriptionController } from './pv-business-subscription-controller';
import type { PlanAction } from './pv-subscription-repo';
import type { SubscriptionPackage } from './subscription-package';

export interface PlanChange {
  /**
   * With "renew" the sheet leaves out the current plan and the warning about losses, because the
   * provider stays on the same plan. The other actions show both.
   */
  action: PlanAction;
  /** The chosen package. Missing if the provider changes to paying a commission. */
  plan?: SubscriptionPackage | undefined;
}

/**
 * Asks for a confirmation and a payment method. Resolves to true if the plan has changed or the payment page
 * opens.
 */
export const openPlanPayment = (change: PlanChange) =>
  navigator.sheet<boolean>(<RenewSubscriptionPlanBottomSheet {...change} />, {
    title: t(change.action === 'renew' ? 'renew_business_plan' : 'shift_to_new_business_plan'),
    width: 520,
  }).result;

const RenewSubscriptionPlanBottomSheet = observer(function RenewSubscriptionPlanBottomSheet({
  action,
  plan,
}: PlanChange) {
  // The value given to close becomes the sheet's result. The cancel button closes without a value,
  // so a caller must not expect a boolean in each case.
  const layer = useLayer<boolean>();
  const plans = find(PvBusinessSubscriptionController);
  // Remember the current plan. If another device changes it meanwhile, the user has to confirm again.
  const [term] = useState(plans.term);
  // A percentage that is added to the package price. With a price of 200 and a VAT of 15, the
  // total is 200 + 200 * 15 / 100 = 230. At 0 the VAT note is hidden and the total has its plain
  // label.
  const { applicableVat = 0 } = find(PvUserProfileController).subscriptionInfo ?? {};
  const methods = openMethods();
  // A single open method is chosen in advance. With none or several, the choice starts empty and
  // the provider has to make it before sending.
  const [method, setMethod] = useState(methods.length === 1 ? methods[0] : undefined);

  // Turns true at the first attempt to send, so that the choice of a method isn't marked as
  // missing before that.
  const [checked, setChecked] = useState(false);
  const agree = async () => {
    setChecked(true);
    // A change to commission has no package and nothing to pay here, so it goes on without a
    // method.
    if (plan && !method) return;
    // Pass the term from the opening of the sheet, not the current one. Otherwise a change made
    // meanwhile would look like the plan that the provider has confirmed.
    const outcome = await changeBusinessPlan({ action, plan }, term, method);
    // If the term has moved on, the cards and losses that the provider agreed to are out of date,
    // so the sheet closes with false. If the term is the same, the sheet stays open for another
    // try.
    if (outcome === false && plans.term !== term) layer.close(false);
    await whenDone(outcome, () => layer.close(true));
  };
  return (
    <Form send={agree}>
      <div className="flex flex-col gap-5 px-5 pt-2 pb-3">
        <div className="tablet:flex-row flex flex-col items-stretch gap-2 *:flex-1">
          {action !== 'renew' && (
            <>
              <CurrentPlan />
              <span className="text-hint flex shrink-0 grow-0! items-center justify-center">
                <ArrowDown size={22} className="tablet:hidden" aria-hidden />
                <ArrowRight size={22} className="max-tablet:hidden rtl:rotate-180" aria-hidden />
              </span>
            </>
          )}
          <section className="ring-accent card p-4 ring-2">
            <h3 className="font-medium">{plan ? plan.name : t('commission_base')}</h3>
            <PlanPrice plan={plan} />
            {plan && applicableVat > 0 && (
              <p className="text-hint text-small">{t('plus_vat', { percent: applicableVat })}</p>
            )}
          </section>
        </div>
        {action !== 'renew' && <Losses plan={plan} />}
        {plan && (
          <section>
            <h3 className="mb-2.5 font-bold">{t('pay_via_online')}</h3>
            <GatewayChoice value={method} onChange={setMethod} checked={checked} />
          </section>
        )}
      </div>
      <div className="bg-card sticky bottom-0 px-5 pt-2 pb-5">
        {plan && (
          <p className="mb-3 flex items-baseline justify-between gap-3">
            {t(applicableVat > 0 ? 'total_with_vat' : 'grand_total')}
            <b dir="ltr" className="text-large">
              {PriceConverter.exactly(withVat(plan.price, applicableVat))}
            </b>
          </p>
        )}
        <div className="flex gap-2.5">
          <Button look="soft" onClick={() => layer.close()}>
            {word('cancel')}
          </Button>
          <Button type="submit" className="flex-1">
            {t(action === 'renew' ? 'renew_subscription_plan' : 'shift_subscription_plan')}
          </Button>
        </div>
      </div>
    </Form>
  );
});

/** Warning about the days and features that the provider loses by a change of plan. */
const Losses = observer(function Losses({ plan }: Pick<PlanChange, 'plan'>) {
  const { subscribedPackageDetails: own } = find(PvUserProfileController).subscriptionInfo ?? {};
  const { isSubscription, hasEnded, daysLeft } = find(PvBusinessSubscriptionController).plan;
  // Don't count today among the days that the provider loses by changing the plan.
  const days = isSubscription && !hasEnded ? daysLeft - 1 : 0;
  // A provider on commission has no package to compare with, so missingIn gets undefined instead
  // of details that may remain from an earlier plan.
  const missing = plan ? missingIn(plan, isSubscription ? own : undefined) : [];
  // On the last day daysLeft is 1, so days is 0, and a package without missing features then needs
  // no warning. A plan that ends tomorrow has a daysLeft of 2 and warns about 1 day.
  if (days === 0 && missing.length === 0) return null;
  return (
    <div className="bg-warning/16 flex flex-col gap-1 rounded-[10px] px-3.5 py-2.5">
      {days > 0 && <p>{t(plan ? 'days_left_are_lost' : 'commission_ends_plan', { days })}</p>}
      {missing.length > 0 && <p>{t('not_in_this_plan', { features: missing.join(', ') })}</p>}
    </div>
  );
});

const CurrentPlan = observer(function CurrentPlan() {
  const { status, subscribedPackageDetails: own } = find(PvUserProfileController).subscriptionInfo ?? {};
  const { packages } = find(PvBusinessSubscriptionController);
  const isCommission = status === 'commission_base';
  // Without commission or a package there is no current plan to show, and the new plan's card
  // stands alone.
  if (!isCommission && !own) return null;
  // If the package is no longer offered, the list doesn't contain it. Then the card shows the price that the
  // provider has paid.
  const offered = packages.value?.find(({ id }) => id === own?.subscriptionPackageId);
  // The fallback also applies while the list of packages isn't loaded. It takes the VAT off, so a
  // packagePrice of 115 with a vatAmount of 15 shows as 100.
  return (
    <section className="card p-4">
      <h3 className="text-hint font-medium">{isCommission ? t('commission_base') : own?.packageName}</h3>
      <PlanPrice plan={isCommission ? undefined : (offered ?? boughtPackage(own))} />
    </section>
  );
});
