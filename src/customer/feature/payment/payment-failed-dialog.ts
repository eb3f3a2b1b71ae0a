import { Images } from '#/customer/images';
import { confirm } from '#/ui/confirm';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

/** The payment page was closed too early: the customer tries again, or gives up and leaves the checkout. */
export async function openPaymentFailed() {
  const triesAgain = await confirm({
    title: t('payment_not_completed'),
    picture: Images.warning,
    description: t('are_you_agree_with_this_order_fail'),
    yes: t('retry'),
    no: t('continue_with_order_fail'),
  });
  if (!triesAgain) navigator.replaceAll('/');
}
