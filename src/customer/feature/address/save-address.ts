import { isSameAddress, LocationController } from '#/customer/feature/location/location-controller';
import type { AddressModel } from '#/shared/address/address-model';
import { savedAddress } from '#/shared/address/saved-address';
import { type Outcome, whenDone } from '#/shared/api/change';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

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
    locations.updateCopies(changed);
    locations.selectedAddress = changed;
    return true;
  }
  const changed = { ...address, id: edited.id };
  return whenDone(locations.updateAddress(changed, edited.id), () => {
    // Whoever has gone on may have chosen another one since.
    if (fromCheckout && !here.isLeft) locations.selectedAddress = changed;
  });
}

/**
 * Says that an address written at a checkout is for this time only. Only the customer knows whether it is the saved place in
 * other words, and can keep it then. An entry of the address book is corrected there.
 */
export function offerToKeep() {
  const { selectedAddress: chosen } = find(LocationController);
  const here = savedAddress.read();
  if (!here || !chosen || chosen.id || isSameAddress(here, chosen)) return;
  const keep = { label: t('keep_address'), run: () => void savedAddress.write({ ...here, ...chosen }) };
  const mayKeep = !here.id && here.zoneId === chosen.zoneId;
  showMessage(t('address_for_this_time'), { type: 'info', action: mayKeep ? keep : undefined });
}
