/*
 * Edits an address from the address book or one that is passed in. Customers who are logged in and
 * come with an id get the current entry from the server; otherwise the place comes from the
 * caller, from the memory of the tab or from the current selection. The address from before the
 * edit is kept beside the form, because `saveAddress` needs both to tell what has changed.
 */
import { observer } from 'mobx-react-lite';
import { useRef, useState } from 'react';

import { selectedAddressModel } from '#/customer/feature/checkout/booking-address';
import { LocationController } from '#/customer/feature/location/location-controller';
import { readJson } from '#/platform/json';
import { tabMemory } from '#/platform/tab-memory';
import { AddressModel } from '#/shared/address/address-model';
import { savedAddress } from '#/shared/address/saved-address';
import { ReadFailure } from '#/shared/api/ask';
import { whenDone } from '#/shared/api/change';
import { useDraft } from '#/shared/form/use-draft';
import { morvaneSession } from '#/shared/session/session';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { AddressPage } from './address-page';
import { openAddressForm } from './open-address-form';
import { offerToKeep, saveAddress } from './save-address';

interface EditAddressScreenProps {
  /** Id of the entry in the address book. */
  id?: string;
  /** The address to edit if it isn't in an address book. Guests have no address book. */
  data?: AddressModel;
  /**
   * "checkout" if the address is for a booking.
   */
  page?: string;
}

const placeKey = 'edited_place';

/** Loads an entry of the address book. Returns null if it was deleted. */
async function entryNow(id: string) {
  // A failed request is returned as it is. As null, it would look like an entry that was deleted.
  const list = await find(LocationController).askForAddresses();
  return list instanceof ReadFailure ? list : (list.find((one) => one.id === id) ?? null);
}

function placeOf({ data }: EditAddressScreenProps) {
  // The URL doesn't contain `data`, so store it for a reload.
  if (data) tabMemory.keep(placeKey, JSON.stringify(AddressModel.toJson(data)));
  // After a reload `data` is missing, and the copy stored before takes its place. If there is none
  // either, the saved place and the selected address decide.
  const place = data ?? AddressModel.read(readJson(tabMemory.read(placeKey)));
  return place ?? selectedAddressModel(savedAddress.read(), find(LocationController).selectedAddress);
}

export default observer(function EditAddressScreen(props: EditAddressScreenProps) {
  const { id, page } = props;
  const fromCheckout = page === 'checkout';
  // Filled when the form opens and read when it's sent.
  const edited = useRef<AddressModel>({});
  // Determined once, on the first render. The name of the draft depends on it, so it must not
  // change if the selection does while the page is open.
  const [place] = useState(() => (id && morvaneSession.isLoggedIn ? undefined : placeOf(props)));
  const begin = async () => {
    const address = place ?? (await entryNow(id ?? ''));
    // No form without an address: null and a failure go on to `useDraft` unchanged.
    if (!address || address instanceof ReadFailure) return address;
    edited.current = address;
    return openAddressForm(address, fromCheckout);
  };
  // The draft is named after the point or the id, for example "address at 23.79, 90.41", so text
  // typed for one address doesn't turn up in another.
  const draft = useDraft(`address ${place ? `at ${place.lat}, ${place.lon}` : id}`, begin, { edits: true });
  return (
    <AddressPage
      draft={draft}
      fromCheckout={fromCheckout}
      title={t('update_address')}
      action={t('update_address')}
      send={(address) =>
        whenDone(
          saveAddress(address, { edited: edited.current, fromCheckout }),
          () => fromCheckout && offerToKeep(),
        )
      }
    />
  );
});
