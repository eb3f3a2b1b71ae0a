/*
 * Orders a new plan, but only if the current one is still what the user saw. It loads the profile,
 * compares the terms, and then either goes on with a commission at once or asks the server for the
 * address of a payment page. Failures show a message and return `false`; if the user has left the
 * page, it ends silently.
 */
import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { ask, ReadFailure } from '#/shared/api/ask';
import { openPaymentPage, returnAddress } from '#/shared/payment/pay-online';
import { text } from '#/shared/records/record';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { PvBusinessSubscriptionController } from './pv-business-subscription-controller';
import { PvSubscriptionRepo } from './pv-subscription-repo';
import type { PlanChange } from './renew-subscription-plan-bottom-sheet';

/** Changes the provider's plan. `term` identifies the old plan, as the user has seen it. */
export async function changeBusinessPlan({ action, plan }: PlanChange, term: string, paymentMethod = '') {
  // Taken before the first `await`, so that `isLeft` speaks of the page where the user chose.
  const { here } = navigator;
  const plans = find(PvBusinessSubscriptionController);
  const now = await find(PvUserProfileController).fetchProviderInfo();
  if (here.isLeft) return false;
  if (now instanceof ReadFailure) return refuse(now.reason);
  // If another tab or device has changed the plan meanwhile, the provider has to choose again.
  if (plans.term !== term) return refuse(t('plan_changed_look_again'));
  const order = {
    payment_platform: 'app',
    package_id: plan?.id ?? '',
    payment_method: paymentMethod,
    callback: returnAddress(),
  };
  if (action === 'commission') return plans.goOnWithCommission(order);
  const address = await ask(find(PvSubscriptionRepo).renewOrShiftSubscription(order, action), text.read);
  if (here.isLeft) return false;
  if (address instanceof ReadFailure) return refuse(address.reason);
  // The old term goes along, so that the plan can be compared with it after the payment.
  return openPaymentPage(address, { purpose: 'business_plan', about: { term } });
}

/**
 * Returns `false` so that callers can show the reason and stop in one statement.
 */
function refuse(reason: string | undefined) {
  showMessage(reason);
  return false;
}
