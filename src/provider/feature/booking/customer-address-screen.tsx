import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { placePicker } from '#/provider/feature/map/place-picker';
import { pages } from '#/provider/pages';
import { AddressForm } from '#/shared/address/address-form';
import { AddressFormScreen } from '#/shared/address/address-form-screen';
import { AddressModel } from '#/shared/address/address-model';
import { ServiceAddress } from '#/shared/booking/booking-model';
import { usualDialCode } from '#/shared/phone/dial-code';
import type { PlaceInZone } from '#/shared/place/map-point';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

/** Form to correct the address of a customer's booking. The page returns the new address as its result. */
export default function UpdateCustomerAddress({ address }: { address?: ServiceAddress }) {
  const layer = useLayer();
  useEffect(() => {
    // After a reload, the address is gone and no other page waits for the result, so close this page.
    if (!address) layer.close();
  }, [layer, address]);
  return address && <AddressFields address={address} />;
}

function openForm(address: ServiceAddress) {
  const { lat: latitude, lon: longitude } = address;
  const { picker, places } = placePicker({ ...address, latitude, longitude });
  return { places, form: new AddressForm({ picker, address, dialCode: usualDialCode(), keepsBeside: true }) };
}

const AddressFields = observer(function AddressFields({ address }: { address: ServiceAddress }) {
  const layer = useLayer<ServiceAddress>();
  const [{ form, places }] = useState(() => openForm(address));
  return (
    <AddressFormScreen
      form={form}
      places={places}
      title={t('update_customer_address')}
      action={t('use_this_address')}
      // This page sends no request. It returns the address to the page that opened it.
      save={(changed) =>
        layer.close(ServiceAddress.fromJson({ ...AddressModel.toJson(changed), id: address.id }))
      }
      leave={() => layer.close()}
      openLargeMap={({ lat, lon }) => {
        const start = { latitude: Number(lat), longitude: Number(lon) };
        return navigator.to<PlaceInZone>(pages.pickPlace({ of: 'customer', ...(lat && { start }) })).result;
      }}
    />
  );
});
