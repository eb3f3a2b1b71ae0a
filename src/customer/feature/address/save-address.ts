import { LocationController } from '#/customer/feature/location/location-controller';
import type { AddressModel } from '#/shared/address/address-model';
import { type Outcome, whenDone } from '#/shared/api/change';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';

interface Saving {
  /** The address as it was. */
  edited: AddressModel;
  /** It becomes the address of the booking. */
  fromCheckout: boolean;
}

/** Keeps a changed address, and tells how it went. */
export async function saveAddress(address: AddressModel, { edited, fromCheckout }: Saving): Promise<Outcome> {
  const locations = find(LocationController);
  const { here } = navigator;
  const book = edited.id ? (locations.addressList.value ?? (await locations.getAddressList())) : [];
  const isEntry = !book || book.some(({ id }) => id === edited.id);
  // Neither a place from the map stands there, nor that of a post, which has an id of its own.
  if (!edited.id || !isEntry) {
    const changed = { ...address, id: undefined };
    locations.follow(changed);
    locations.selectedAddress = changed;
    return true;
  }
  const changed = { ...address, id: edited.id };
  return whenDone(locations.updateAddress(changed, edited.id), () => {
    // Whoever has gone on may have chosen another one since.
    if (fromCheckout && !here.isLeft) locations.selectedAddress = changed;
  });
}
