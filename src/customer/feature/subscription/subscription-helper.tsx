import { Images } from '#/customer/images';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

export const SubscriptionHelper = {
  /** Welcomes the customer who has just become a pro member. */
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
