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
  /** Which services: a list's name, "fromCampaign", or the slug of a sub-category; all without one. */
  fromPage?: string;
  campaignId?: string;
}

/** One list of services where the customer is, whole. */
export default observer(function AllServiceView({ fromPage, campaignId }: AllServiceProps) {
  const [shown] = useState(() => shownServices(fromPage, campaignId));
  const { title, list, load, isCampaign } = shown;
  const [isServed] = useState(() => savedAddress.read()?.availableServiceCount !== 0);
  useEffect(() => {
    // Home has loaded all services already, most likely.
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
