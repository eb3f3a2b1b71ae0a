import { observer } from 'mobx-react-lite';

import { Images } from '#/customer/images';
import { pages } from '#/customer/pages';
import { Button } from '#/ui/button';
import { useBackPress } from '#/ui/layer';
import { type Layer, navigator } from '#/ui/navigator';
import { t, type TextKey } from '#/ui/texts';

let shown: Layer | undefined;

/**
 * Tells the customer at the checkout that an offer is gone, and leads to the other offers. The default title
 * doesn't say that the provider withdrew it, as the customer may have declined it on another phone.
 */
export function openProviderWithdrewBid(title: TextKey = 'offer_is_gone') {
  if (!navigator.layers.some((layer) => layer === shown))
    shown = navigator.dialog(<ProviderWithdrawBidDialog />, {
      title: t(title),
      picture: Images.notAvailableIcon,
      dismissible: false,
    });
  return shown;
}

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
