import { Images } from '#/customer/images';
import { news } from '#/shared/news/news';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

export const SubscriptionHelper = {
  /**
   * Tells the customer that a plan has started, and reloads all that depends on it, such as prices and
   * coupons.
   */
  planBegun(here = navigator.here) {
    news.tell('plan', {});
    if (here.isLeft) showMessage(t('you_are_now_a_pro_member'), { type: 'success' });
    else SubscriptionHelper.showSuccessDialog();
    return true;
  },

  showSuccessDialog: () =>
    navigator.sheet(
      <p className="text-hint px-5 pt-3 pb-14 text-center">
        {t('welcome_to_exclusive_benefits_and_savings')}
      </p>,
      {
        title: `${t('you_are_now_a_pro_member')} 🎉`,
        picture: Images.subscriptionIcon,
        width: 450,
      },
    ),
};
