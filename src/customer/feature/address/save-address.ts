import { LocationController } from '#/customer/feature/location/location-controller';
import type { AddressModel } from '#/shared/address/address-model';
import { type Outcome, whenDone } from '#/shared/api/change';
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
  const changed = { ...address, id: edited.id };
  // A place from the map stands in no address book.
  if (!edited.id) {
    locations.follow(changed);
    locations.selectedAddress = changed;
    return true;
  }
  return whenDone(locations.updateAddress(changed, edited.id), () => {
    // What was chosen for a booking must not go there as it was before.
    if (fromCheckout || locations.selectedAddress?.id === edited.id) locations.selectedAddress = changed;
  });
}
