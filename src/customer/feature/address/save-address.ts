import { isSameAddress, LocationController } from '#/customer/feature/location/location-controller';
import type { AddressModel } from '#/shared/address/address-model';
import { savedAddress } from '#/shared/address/saved-address';
import { type Outcome, whenDone } from '#/shared/api/change';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

interface Saving {
  /** The address before the change. */
  edited: AddressModel;
  /** Whether the booking at the checkout gets the changed address. */
  fromCheckout: boolean;
}

/** Saves a changed address, and tells the customer the result. */
export async function saveAddress(address: AddressModel, { edited, fromCheckout }: Saving): Promise<Outcome> {
  const locations = find(LocationController);
  const { here } = navigator;
  const book = edited.id ? (locations.addressList.value ?? (await locations.getAddressList())) : [];
  const isEntry = !book || book.some(({ id }) => id === edited.id);
  // An address that isn't in the address book is changed only on this device.
  if (!edited.id || !isEntry) {
    const changed = { ...address, id: undefined };
    locations.updateCopies(changed);
    locations.selectedAddress = changed;
    return true;
  }
  const changed = { ...address, id: edited.id };
  return whenDone(locations.updateAddress(changed, edited.id), () => {
    // If the customer has left this page, another address may be chosen by now, so don't replace it.
    if (fromCheckout && !here.isLeft) locations.selectedAddress = changed;
  });
}

/** Tells the customer that a changed address is for this booking only, and may offer to keep it. */
export function offerToKeep() {
  const locations = find(LocationController);
  const { selectedAddress: chosen } = locations;
  const here = savedAddress.read();
  if (!here || !chosen || chosen.id || isSameAddress(here, chosen)) return;
  const keep = {
    label: t('keep_address'),
    run() {
      // Save the address only if it is still the chosen one: the customer may have changed it while the
      // message was shown.
      const { selectedAddress: now = chosen } = locations;
      if (isSameAddress(now, chosen)) savedAddress.write({ ...here, ...chosen });
    },
  };
  const mayKeep = !here.id && here.zoneId === chosen.zoneId;
  showMessage(t('address_for_this_time'), { type: 'info', action: mayKeep ? keep : undefined });
}
