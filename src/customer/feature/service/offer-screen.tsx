/*
 * Shows the discounted services from the controller's shared offer list below a banner, which is
 * hidden from tablet width upwards. Opening the page and refreshing it make the same request.
 */
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { CartButton } from '#/customer/feature/cart/cart-widget';
import { Images } from '#/customer/images';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';

import { ServiceController } from './service-controller';
import { ServiceViewVertical } from './service-view-vertical';

/** Page of all services with a discount. */
export default observer(function OfferScreen() {
  const services = find(ServiceController);
  // Runs on each visit without looking at what the list already holds, so the offers are requested
  // anew.
  useEffect(() => void services.getOffersList(), [services]);
  return (
    <Screen
      title={t('current_offers')}
      cards
      actions={<CartButton />}
      onRefresh={() => services.getOffersList()}
    >
      <img
        src={Images.offerBanner}
        alt=""
        className="tablet:hidden -mx-4 -mt-4 mb-4 h-25 w-[calc(100%+32px)] max-w-none object-cover"
      />
      <ServiceViewVertical list={services.offerList} noDataType="offers" />
    </Screen>
  );
});
