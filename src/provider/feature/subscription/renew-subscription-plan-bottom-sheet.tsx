import { ArrowDown, ArrowRight } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { GatewayChoice, openMethods } from '#/shared/payment/gateway-sheet';
import { Button } from '#/ui/button';
import { Form } from '#/ui/form';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { digits, t } from '#/ui/texts';
import { word } from '#/ui/words';

import { changeBusinessPlan } from './change-business-plan';
import { boughtPackage } from './plan';
import { PlanPrice } from './plan-price';
import { PvBusinessSubscriptionController } from './pv-business-subscription-controller';
import type { PlanAction } from './pv-subscription-repo';
import type { SubscriptionPackage } from './subscription-package';

export interface PlanChange {
  action: PlanAction;
  /** The package that was chosen; none for the commission. */
  plan?: SubscriptionPackage;
}

/** Asks once more before the plan changes, and how a package is paid. True once it has changed, or is being paid. */
export const openPlanPayment = (change: PlanChange) =>
  navigator.sheet<boolean>(<RenewSubscriptionPlanBottomSheet {...change} />, {
    title: t(change.action === 'renew' ? 'renew_business_plan' : 'shift_to_new_business_plan'),
    width: 520,
  }).result;

const RenewSubscriptionPlanBottomSheet = observer(function RenewSubscriptionPlanBottomSheet({
  action,
  plan,
}: PlanChange) {
  const layer = useLayer<boolean>();
  const { applicableVat = 0 } = find(PvUserProfileController).subscriptionInfo ?? {};
  const methods = openMethods();
  const [method, setMethod] = useState(methods.length === 1 ? methods[0] : undefined);

  const [checked, setChecked] = useState(false);
  const agree = async () => {
    setChecked(true);
    if (plan && !method) return;
    if (await changeBusinessPlan(action, plan?.id, method)) layer.close(true);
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
              <p className="text-hint text-small">{t('plus_vat', { percent: digits(applicableVat) })}</p>
            )}
          </section>
        </div>
        {plan && (
          <section>
            <h3 className="mb-2.5 font-bold">{t('pay_via_online')}</h3>
            <GatewayChoice value={method} onChange={setMethod} checked={checked} />
          </section>
        )}
      </div>
      <div className="bg-card sticky bottom-0 flex gap-2.5 px-5 pt-2 pb-5">
        <Button look="soft" onClick={() => layer.close()}>
          {word('cancel')}
        </Button>
        <Button type="submit" className="flex-1">
          {t(action === 'renew' ? 'renew_subscription_plan' : 'shift_subscription_plan')}
        </Button>
      </div>
    </Form>
  );
});

/** What the provider has until now. */
const CurrentPlan = observer(function CurrentPlan() {
  const { status, subscribedPackageDetails: own } = find(PvUserProfileController).subscriptionInfo ?? {};
  const { packages } = find(PvBusinessSubscriptionController);
  const isCommission = status === 'commission_base';
  if (!isCommission && !own) return null;
  // One that is no longer offered is known by what was bought.
  const offered = packages.value?.find(({ id }) => id === own?.subscriptionPackageId);
  return (
    <section className="card p-4">
      <h3 className="text-hint font-medium">{isCommission ? t('commission_base') : own?.packageName}</h3>
      <PlanPrice plan={isCommission ? undefined : (offered ?? boughtPackage(own))} />
    </section>
  );
});
