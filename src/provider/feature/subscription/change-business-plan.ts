import { succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { openPaymentPage, returnAddress } from '#/shared/payment/pay-online';
import { text } from '#/shared/records/record';
import { find } from '#/ui/registry';

import { PvBusinessSubscriptionController } from './pv-business-subscription-controller';
import { type PlanAction, PvSubscriptionRepo } from './pv-subscription-repo';

/**
 * Leads to the payment page of a package; a change to the commission holds at once. False when nothing comes of it; the
 * provider has been told.
 */
export async function changeBusinessPlan(action: PlanAction, packageId = '', paymentMethod = '') {
  const plans = find(PvBusinessSubscriptionController);
  const order = {
    payment_platform: 'app',
    package_id: packageId,
    payment_method: paymentMethod,
    callback: returnAddress(),
  };
  const answer = await find(PvSubscriptionRepo).renewOrShiftSubscription(order, action);
  if (action === 'commission') return plans.finish(answer);
  const address = succeeded(answer) && text.read(answer.content);
  if (address) return openPaymentPage(address, { purpose: 'business_plan', about: { term: plans.term } });
  ApiChecker.checkApi(answer);
  return false;
}
