import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { openChangePlan } from '#/provider/feature/subscription/change-business-plan-bottom-sheet';
import { PvBusinessSubscriptionController } from '#/provider/feature/subscription/pv-business-subscription-controller';
import { Images } from '#/provider/images';
import { pages } from '#/provider/pages';
import { PriceConverter } from '#/shared/money/price-converter';
import { showPagesBefore } from '#/shared/payment/pay-online';
import type { PaymentNote } from '#/shared/payment/payment-note';
import type { PaymentResult } from '#/shared/payment/payment-result';
import { confirm } from '#/ui/confirm';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { balanceOf } from './balance';
import { openPaymentMethodDialog } from './payment-method-dialog';

/** By then the platform has counted what was paid. */
const second = 1000;

/** Goes on when a payment page is through. */
export async function afterPayment({ outcome }: PaymentResult, note: PaymentNote | undefined) {
  if (note) showPagesBefore(note);
  else navigator.replaceAll(pages.root({}));
  if (outcome === 'refused' || outcome === 'canceled') showMessage(t('transaction_failed'), { toast: true });
  await new Promise((goOn) => setTimeout(goOn, second));
  // Whatever the page said: the money may have gone all the same.
  await find(PvUserProfileController).getProviderInfo({ reload: true });
  if (outcome === 'paid') showMessage(t('paid_successfully'), { type: 'success', toast: true });
  if (outcome === 'closed' && note) await askToPayAgain(note);
}

/** The page was left before it told anything. What is still open says whether the money has gone. */
async function askToPayAgain(note: PaymentNote) {
  if (find(PvUserProfileController).overview.failed) return;
  const open = note.purpose === 'business_plan' ? openPlan(note) : openDues();
  if (!open) return;
  const triesAgain = await confirm({
    title: t('payment_not_completed'),
    picture: Images.warning,
    description: open.text,
    yes: t('retry'),
    no: t('continue_with_order_fail'),
  });
  if (triesAgain) open.retry();
}

function openDues() {
  const { type, amount } = balanceOf(find(PvUserProfileController).providerInfo?.owner?.account);
  if (type !== 'payable' && type !== 'adjustAndPayable') return undefined;
  const text = t('dues_are_open', { amount: PriceConverter.inFull(amount) });
  return { text, retry: () => openPaymentMethodDialog(amount) };
}

function openPlan({ about }: PaymentNote) {
  if (find(PvBusinessSubscriptionController).term !== about?.term) return undefined;
  return { text: t('plan_has_not_changed'), retry: () => openChangePlan() };
}
