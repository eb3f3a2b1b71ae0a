import { Images } from '#/customer/images';
import { pages } from '#/customer/pages';
import { navigator } from '#/ui/navigator';
import { confirm } from '#/ui/panels/confirm';
import { t } from '#/ui/texts';

/**
 * Asks a customer who has closed a payment page early whether to try again. If not, goes to the home page.
 */
export async function openPaymentFailed({ isOrder }: { isOrder: boolean }) {
  const staysHere = await confirm({
    title: t('payment_not_completed'),
    picture: Images.warning,
    description: t(isOrder ? 'are_you_agree_with_this_order_fail' : 'are_you_agree_with_this_payment_fail'),
    yes: t('retry'),
    no: t('continue_with_order_fail'),
    back: true,
  });
  // If the customer tried to buy a subscription during a checkout, stay at the checkout, which also works
  // without the subscription.
  const isOnTheWay = !isOrder && navigator.pages.some(({ address = '' }) => pages.checkout.in(address));
  if (!staysHere && !isOnTheWay) navigator.replaceAll('/');
}
