/*
 * Lets a provider compare the plans and pick one. The sheet loads the packages, and `Plans` draws
 * a card for each, plus one for the commission where that is a choice. The status of the provider
 * decides what a tap on a card means: purchase, renew, shift or commission. That action goes to
 * the payment step with the package, and this sheet closes when the step reports success.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';

import { configuration } from '#/provider/api/configuration';
import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { Loaded } from '#/shared/api/loaded';
import { Button } from '#/ui/button';
import { Chip } from '#/ui/chip';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t, type TextKey } from '#/ui/texts';

import { commissionText } from './commission-info-widget';
import { PlanFeatures } from './plan-features';
import { PlanPrice } from './plan-price';
import { PvBusinessSubscriptionController } from './pv-business-subscription-controller';
import type { PlanAction } from './pv-subscription-repo';
import { openPlanPayment, type PlanChange } from './renew-subscription-plan-bottom-sheet';
import type { SubscriptionPackage } from './subscription-package';

/** Shows all plans to choose from, and then the payment of the chosen one. */
export const openChangePlan = () =>
  navigator.sheet(<ChangeBusinessPlanBottomSheet />, { title: t('change_business_plan'), width: 1040 });

const ChangeBusinessPlanBottomSheet = observer(function ChangeBusinessPlanBottomSheet() {
  const plans = find(PvBusinessSubscriptionController);
  // `void` makes the effect return nothing. React would take a returned promise for a cleanup
  // function.
  useEffect(() => void plans.getSubscriptionPackageList(), [plans]);
  return (
    <div className="pt-1 pb-5">
      <p className="text-hint px-5">{t('renew_or_shift_your_plan_to_get_better_experience')}</p>
      <Loaded load={plans.packages}>{(packages) => <Plans packages={packages} />}</Loaded>
    </div>
  );
});

/**
 * A renewal is labeled by whether the current plan is paid: `renew` with `isPaid` false becomes
 * "pay_now", since the provider still owes for the same package. The other actions ignore
 * `isPaid`.
 */
function labelOf(action: PlanAction, isPaid: boolean): TextKey {
  if (action === 'renew') return isPaid ? 'renew' : 'pay_now';
  return action === 'purchase' ? 'purchase' : 'shift_in_this_plan';
}

const Plans = observer(function Plans({ packages }: { packages: readonly SubscriptionPackage[] }) {
  const { status, subscribedPackageDetails: own } = find(PvUserProfileController).subscriptionInfo ?? {};
  const { isPaid } = find(PvBusinessSubscriptionController).plan;
  const { digitalPayment, commissionBase } = configuration();
  const layer = useLayer();
  const row = useRef<HTMLUListElement>(null);
  // The sheet stays open while the payment step is awaited, and also after it if the result is
  // false, so that the provider can pick another plan.
  const choose = async (change: PlanChange) => {
    if (await openPlanPayment(change)) layer.close();
  };
  // Without subscription packages, a commission on each booking is the only choice.
  const hasCommission = status !== 'commission_base' && (commissionBase === true || packages.length === 0);
  // Runs once, after the cards are in the page, so later changes to the packages don't move the
  // row under the user's finger.
  useEffect(() => {
    // Scrolls to the provider's own plan. `scrollIntoView` would also scroll the sheet itself.
    const mine = row.current?.querySelector<HTMLElement>('[data-own]');
    // Puts the card in the middle of the row. With a card of 270 pixels at 600 in a row 390 wide,
    // the row scrolls to 600 - (390 - 270) / 2 = 540. The class `relative` on the list is needed,
    // because `offsetLeft` counts from the nearest positioned ancestor. For the first card the
    // result can be negative, which the browser treats as 0.
    if (row.current && mine)
      row.current.scrollLeft = mine.offsetLeft - (row.current.clientWidth - mine.offsetWidth) / 2;
  }, []);

  // Without packages, `hasCommission` is false only for a provider who already pays a commission.
  // So this text is for them; others get the card of the commission.
  if (!hasCommission && packages.length === 0)
    return <p className="text-hint p-8 text-center">{t('no_subscription_plan_available_at_this_moment')}</p>;

  // Any other status, or none yet, gives no action, and the card then has no button.
  const actionFor = ({ id }: SubscriptionPackage): PlanAction | undefined => {
    if (status === 'commission_base') return 'purchase';
    if (status !== 'subscription_base') return undefined;
    return id === own?.subscriptionPackageId ? 'renew' : 'shift';
  };
  // Packages need `digitalPayment` for their buttons, the commission doesn't. The hint about
  // missing payment appears only if some package would otherwise have had a button.
  return (
    <>
      {!digitalPayment && packages.some(actionFor) && (
        <p className="px-5 pt-3">{t('no_payment_option_available')}</p>
      )}
      <ul
        ref={row}
        className="no-scrollbar tablet:grid tablet:grid-cols-[repeat(auto-fit,minmax(240px,1fr))] max-tablet:*:w-[270px] relative flex snap-x snap-mandatory scroll-px-5 gap-3 overflow-x-auto px-5 pt-4 pb-1 *:shrink-0 *:snap-center"
      >
        {hasCommission && (
          <li className="card flex flex-col p-4">
            <h3 className="text-large font-bold">{t('commission_base')}</h3>
            <PlanPrice />
            <p className="border-line mt-3 flex-1 border-t pt-3">{commissionText()}</p>
            {status === 'subscription_base' && (
              <Button
                wide
                look="outlined"
                className="mt-4"
                onClick={() => void choose({ action: 'commission' })}
              >
                {t('shift_in_this_plan')}
              </Button>
            )}
          </li>
        )}
        {packages.map((plan) => {
          const action = actionFor(plan);
          // The ring, the chip and the filled button all follow from "renew", so no card is marked
          // for a provider on commission. `data-own` must be `undefined` on the other cards: React
          // would write `false` as text, and the selector `[data-own]` would match them too.
          const isOwn = action === 'renew';
          return (
            <li
              key={plan.id}
              data-own={isOwn || undefined}
              className={`card flex flex-col p-4 ${isOwn ? 'ring-accent ring-2' : ''}`}
            >
              <h3 className="text-large flex items-center justify-between gap-2 font-bold">
                {plan.name} {isOwn && <Chip tone="success">{t('your_plan')}</Chip>}
              </h3>
              <PlanPrice plan={plan} />
              <div className="border-line mt-3 flex-1 border-t pt-3">
                <PlanFeatures features={plan.featureList} limits={plan.featureLimit} />
              </div>
              {action && digitalPayment && (
                <Button
                  wide
                  look={isOwn ? 'filled' : 'outlined'}
                  className="mt-4"
                  onClick={() => void choose({ action, plan })}
                >
                  {t(labelOf(action, isPaid))}
                </Button>
              )}
            </li>
          );
        })}
      </ul>
    </>
  );
});
