import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { CartButton } from '#/customer/feature/cart/cart-widget';
import { savedAddress } from '#/shared/address/saved-address';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';

import { ServiceNotAvailableScreen } from './service-not-available-screen';
import { ServiceViewVertical } from './service-view-vertical';
import { shownServices } from './shown-services';

interface AllServiceProps {
  /**
   * Name of a list such as "popular_services", "fromCampaign" for the services of a campaign, or the slug of
   * a sub-category. If missing, all services are shown.
   */
  fromPage?: string;
  campaignId?: string;
}

/** Page with one list of services, such as the popular ones or those of a sub-category. */
export default observer(function AllServiceView({ fromPage, campaignId }: AllServiceProps) {
  const [shown] = useState(() => shownServices(fromPage, campaignId));
  const { title, list, load, isCampaign } = shown;
  const [isServed] = useState(() => savedAddress.read()?.availableServiceCount !== 0);
  useEffect(() => {
    // Load the list only if the home page hasn't done so already.
    if (isServed && !list.items) void load();
  }, [isServed, list, load]);
  return (
    <Screen title={t(title)} cards actions={<CartButton />} onRefresh={isServed ? load : undefined}>
      {isServed ? (
        <ServiceViewVertical list={list} fromCampaign={isCampaign} noDataType="service" />
      ) : (
        <ServiceNotAvailableScreen />
      )}
    </Screen>
  );
});
