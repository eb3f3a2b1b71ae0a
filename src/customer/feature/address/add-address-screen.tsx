import { when } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useRef } from 'react';

import { LocationController } from '#/customer/feature/location/location-controller';
import { UserController } from '#/customer/feature/profile/user-controller';
import { savedAddress } from '#/shared/address/saved-address';
import { useDraft } from '#/shared/form/use-draft';
import { morvaneSession } from '#/shared/session/session';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { AddressPage } from './address-page';
import { openAddressForm } from './open-address-form';

/**
 * Waits up to 2 s for the profile, because a new address starts with the customer's name and phone number. If
 * the app starts on this page, the profile may still be loading.
 */
async function untilProfileIsLoaded() {
  const user = find(UserController);
  const isHere = () => !morvaneSession.isLoggedIn || user.userInfoModel !== undefined;
  await when(isHere, { timeout: 2000 }).catch(() => {});
}

/** Form for a new address. `page` is "checkout" if the address is for a booking. */
export default observer(function AddAddressScreen({ page }: { page?: string }) {
  const fromCheckout = page === 'checkout';
  const locations = find(LocationController);
  const begin = async () => {
    await untilProfileIsLoaded();
    return openAddressForm(undefined, fromCheckout);
  };
  // Each service zone has its own form draft, because a booking only accepts an address in its own zone.
  const draft = useDraft(`new address in ${savedAddress.read()?.zoneId}`, begin, {
    async isThere(form) {
      const address = form.read();
      return address !== undefined && locations.newAddress().isThere(address);
    },
  });
  const entry = useRef<ReturnType<typeof locations.newAddress>>(undefined);
  return (
    <AddressPage
      draft={draft}
      fromCheckout={fromCheckout}
      title={t('add_new_address')}
      action={t('save_location')}
      send={(address, earlier) =>
        locations.addAddress(address, (entry.current ??= locations.newAddress(earlier)))
      }
    />
  );
});
