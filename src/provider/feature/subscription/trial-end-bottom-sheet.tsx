import { OctagonAlert } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { Images } from '#/provider/images';
import { pages } from '#/provider/pages';
import { Button } from '#/ui/button';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

import type { Plan } from './plan';

type Props = Pick<Plan, 'isTrial' | 'isPaid'>;

/** Returns the reason why the plan isn't active. */
export const planEndTitle = ({ isTrial, isPaid }: Props) => {
  if (isTrial) return t('your_free_trial_has_been_ended');
  return t(isPaid ? 'your_subscription_has_been_expired' : 'your_payment_has_not_been_completed');
};

const TrialEndBottomSheet = observer(function TrialEndBottomSheet({ isPaid }: Props) {
  const layer = useLayer();
  const goOn = async () => {
    if (isPaid) {
      layer.close();
      return navigator.to(pages.businessPlan({}));
    }
    // Keep this sheet open until the next one is loaded, so that the user can retry on a bad network.
    const { openChangePlan } = await import('./change-business-plan-bottom-sheet');
    if (!layer.open) return undefined;
    layer.close();
    return openChangePlan();
  };
  return (
    <div className="flex flex-col gap-4 px-5 pt-2 pb-5 text-center">
      <p className="text-hint text-balance">
        {t(isPaid ? 'purchase_subscription_message' : 'unpaid_subscription_message')}
      </p>
      <p className="bg-danger/10 text-danger text-small flex items-start gap-2 rounded-[10px] p-3 text-start">
        <OctagonAlert size={18} className="mt-0.5 shrink-0" aria-hidden />
        {t(
          isPaid
            ? 'all_access_to_service_has_been_blocked_due_to_no_active_subscription'
            : 'all_access_to_service_has_been_blocked_due_to_incomplete_payment',
        )}
      </p>
      <Button wide onClick={goOn}>
        {t(isPaid ? 'choose_plan' : 'pay_now')}
      </Button>
    </div>
  );
});

/** Tells a provider how to continue if the plan has ended or was never paid. */
export const openTrialEnd = (plan: Props) =>
  navigator.sheet(<TrialEndBottomSheet {...plan} />, { title: planEndTitle(plan), picture: Images.trial });
