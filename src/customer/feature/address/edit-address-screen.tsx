import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { LocationController } from '#/customer/feature/location/location-controller';
import type { AddressModel } from '#/shared/address/address-model';
import { Loaded } from '#/shared/api/loaded';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';

import AddAddressScreen from './add-address-screen';

interface EditAddressScreenProps {
  /** In the address book. */
  id?: string;
  /** Known to the page before; after a reload the address book has it. A place from the map stands in none. */
  data?: AddressModel;
  page?: string;
}

/** The form for an address that changes. One that is gone begins a new one. */
export default observer(function EditAddressScreen({ id, data, page }: EditAddressScreenProps) {
  const { addressList } = find(LocationController);
  const [isKnown] = useState(data !== undefined || !id);
  useEffect(() => {
    if (!isKnown) void find(LocationController).getAddressList();
  }, [isKnown]);

  if (!isKnown && !addressList.value) {
    return (
      <Screen title={t('update_address')}>
        <Loaded load={addressList}>{() => null}</Loaded>
      </Screen>
    );
  }
  return <AddAddressScreen page={page} data={data ?? addressList.value?.find((one) => one.id === id)} />;
});
