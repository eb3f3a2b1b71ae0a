import { observer } from 'mobx-react-lite';

import { Images } from '#/customer/images';
import { pages } from '#/customer/pages';
import { Button } from '#/ui/button';
import { useBackPress } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

/** Tells at the checkout of an offer that the offer is gone. There is no way on but to the others. */
export const openProviderWithdrewBid = () =>
  navigator.dialog(<ProviderWithdrawBidDialog />, {
    title: t('services_request_has_been_withdrawn'),
    picture: Images.notAvailableIcon,
    dismissible: false,
  });

const ProviderWithdrawBidDialog = observer(function ProviderWithdrawBidDialog() {
  const leave = () => void navigator.replace(pages.myPosts({}));
  useBackPress(() => {
    leave();
    return true;
  });
  return (
    <div className="px-5 pt-2 pb-6 text-center">
      <p className="text-hint">{t('you_can_not_processed_to_checkout_custom_booking_because')}</p>
      <Button className="mt-6" onClick={leave}>
        {t('view_other_offers')}
      </Button>
    </div>
  );
});
