import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { CartButton } from '#/customer/feature/cart/cart-widget';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';

import { ServiceController } from './service-controller';
import { ServiceViewVertical } from './service-view-vertical';

/** All services where the customer is. */
export default observer(function AllServiceView() {
  const services = find(ServiceController);
  useEffect(() => void services.getAllServiceList(), [services]);
  return (
    <Screen
      title={t('available_service')}
      cards
      actions={<CartButton />}
      onRefresh={() => services.getAllServiceList()}
    >
      <ServiceViewVertical list={services.allServiceList} />
    </Screen>
  );
});
