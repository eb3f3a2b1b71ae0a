import { pause } from '#/platform/pause';
import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { openChangePlan } from '#/provider/feature/subscription/change-business-plan-bottom-sheet';
import { PvBusinessSubscriptionController } from '#/provider/feature/subscription/pv-business-subscription-controller';
import { Images } from '#/provider/images';
import { pages } from '#/provider/pages';
import { ReadFailure } from '#/shared/api/ask';
import { PriceConverter } from '#/shared/money/price-converter';
import { news } from '#/shared/news/news';
import { showPagesBefore } from '#/shared/payment/pay-online';
import type { PaymentNote } from '#/shared/payment/payment-note';
import type { PaymentResult } from '#/shared/payment/payment-result';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { confirm } from '#/ui/panels/confirm';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { balanceOf } from './balance';
import { openPaymentMethodDialog } from './payment-method-dialog';

/** Time that the server needs to register a payment, in ms. */
const registrationDelay = 1000;

/** Shows the result of a payment when the payment page has returned to the app. */
export async function afterPayment({ outcome }: PaymentResult, note: PaymentNote | undefined) {
  if (!note) {
    // If this tab hasn't started a payment, ignore the result: anybody can write a URL that says "paid".
    navigator.replaceAll(pages.root({}));
    return;
  }
  showPagesBefore(note);
  const isRefused = outcome === 'refused' || outcome === 'canceled';
  if (!isRefused) await pause(registrationDelay);
  // Load what is still unpaid, because the payment may have succeeded even if the payment page says
  // otherwise.
  const info = await find(PvUserProfileController).fetchProviderInfo();
  const isKnown = !(info instanceof ReadFailure);
  news.tell('plan', {});
  news.tell('wallet', {});
  const open = note.purpose === 'business_plan' ? openPlan(note) : openDues(note);
  // Show no error if everything is paid by now: another device has paid.
  if (isRefused && !(isKnown && !open)) showMessage(t('transaction_failed'), { toast: true });
  if (outcome === 'paid') {
    if (isKnown && !open) showMessage(t('paid_successfully'), { type: 'success', toast: true });
    else showMessage(t('payment_not_known'));
  }
  if (outcome !== 'closed' || !isKnown) return;
  if (open) await askToPayAgain(open);
  else if (wasPaid(note)) showMessage(t('paid_successfully'), { type: 'success', toast: true });
}

/** Returns whether the payment has arrived. A smaller debt to Morvane proves it. */
function wasPaid({ purpose, about }: PaymentNote) {
  const { payable } = balanceOf(find(PvUserProfileController).providerInfo?.owner?.account);
  return purpose === 'business_plan' || payable < Number(about?.payable);
}

interface Open {
  text: string;
  retry: () => unknown;
}

async function askToPayAgain(open: Open) {
  const triesAgain = await confirm({
    title: t('payment_not_completed'),
    picture: Images.warning,
    description: open.text,
    yes: t('retry'),
    no: t('continue_with_order_fail'),
  });
  if (triesAgain) open.retry();
}

function openDues({ about }: PaymentNote): Open | undefined {
  const { type, amount } = balanceOf(find(PvUserProfileController).providerInfo?.owner?.account);
  if (type !== 'payable' && type !== 'adjustAndPayable') return undefined;
  // If the provider owes less than when the payment began, the payment has arrived. The rest is from new
  // bookings, so don't ask for another payment.
  if (amount < Number(about?.amount)) return undefined;
  const text = t('dues_are_open', { amount: PriceConverter.exactly(amount) });
  return { text, retry: () => openPaymentMethodDialog(amount) };
}

function openPlan({ about }: PaymentNote): Open | undefined {
  if (find(PvBusinessSubscriptionController).term !== about?.term) return undefined;
  return { text: t('plan_has_not_changed'), retry: () => openChangePlan() };
}
