import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { LocationController } from '#/customer/feature/location/location-controller';
import { pages } from '#/customer/pages';
import { AddressFormScreen } from '#/shared/address/address-form-screen';
import type { AddressModel } from '#/shared/address/address-model';
import type { PlaceInZone } from '#/shared/place/map-point';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { openAddressForm } from './open-address-form';
import { saveAddress } from './save-address';

interface AddAddressScreenProps {
  /** "checkout" when the address is for a booking. */
  page?: string;
  /** The address to change. */
  data?: AddressModel;
}

/** The form for a new address, or for one that changes. */
export default observer(function AddAddressScreen({ page, data: edited }: AddAddressScreenProps) {
  const fromCheckout = page === 'checkout';
  const layer = useLayer();
  const [form] = useState(() => openAddressForm(edited, fromCheckout));
  const [entry] = useState(() => find(LocationController).newAddress());
  // A form that was opened by a link has no page below it.
  const leave = () => {
    if (navigator.canGoBack) layer.close();
    else if (layer.open) navigator.replaceAll('/');
  };
  return (
    <AddressFormScreen
      form={form}
      places={find(LocationController).places}
      title={t(edited ? 'update_address' : 'add_new_address')}
      action={t(edited ? 'update_address' : 'save_location')}
      save={async (address) => {
        if (await saveAddress(address, { edited, entry, fromCheckout })) leave();
      }}
      leave={leave}
      openLargeMap={(start) =>
        navigator.to<PlaceInZone>(pages.pickMap({ page: 'add-address', checkout: fromCheckout, start }))
          .result
      }
    />
  );
});
