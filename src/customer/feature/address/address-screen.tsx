/*
 * Lets customers manage their address book, or choose from it during a checkout. Both uses share
 * one list and differ in a filter and in what a tap does. Choosing sets the address through
 * `LocationController` and closes the page; adding and editing open pages of their own, and
 * deleting asks first.
 */
import { Plus } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { LocationController } from '#/customer/feature/location/location-controller';
import { Images } from '#/customer/images';
import { pages } from '#/customer/pages';
import type { AddressModel } from '#/shared/address/address-model';
import { savedAddress } from '#/shared/address/saved-address';
import { doorOf } from '#/shared/booking/service-place';
import { NoDataScreen } from '#/shared/images/no-data';
import { morvaneSession } from '#/shared/session/session';
import { Button } from '#/ui/button';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { behindLoader } from '#/ui/panels/behind-loader';
import { confirm } from '#/ui/panels/confirm';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { AddressList } from './address-list';
import { AddressWidget } from './address-widget';

/**
 * The customer's address book. For a checkout, it shows only addresses in the current zone, and a tap chooses
 * one.
 */
export default observer(function AddressScreen({ fromProfileScreen }: { fromProfileScreen?: string }) {
  // Despite its name, the prop holds the name of a page. Anything but "checkout", or nothing at
  // all, opens the plain address book.
  const forCheckout = fromProfileScreen === 'checkout';
  const locations = find(LocationController);
  const layer = useLayer();

  // Closes the page only if the address was accepted. Otherwise the list stays open, and the
  // customer can choose another one.
  const choose = async (address: AddressModel) => {
    if (await behindLoader(locations.setAddressIndex(address))) layer.close();
  };
  // One button for three places: the title bar of a wide window, the footer of a narrow one, or
  // the middle of an empty list.
  const addButton = (
    <Button
      wide={!layout.isDesktop}
      icon={<Plus size={20} />}
      onClick={() => navigator.to(pages.addAddress({ page: forCheckout ? 'checkout' : 'address' }))}
    >
      {t('add_new_address')}
    </Button>
  );
  const zone = savedAddress.read()?.zoneId;
  // Outside a checkout, the zone doesn't matter and the whole book is shown.
  const shows = ({ zoneId }: AddressModel) => !forCheckout || zoneId === zone;
  // True only if the list is loaded and has nothing to show. While it's loading, `value` is
  // undefined, and so is the result of `some`; comparing with false keeps that case apart. When
  // this is true, the button moves into the empty view and must not appear a second time in the
  // title bar or footer.
  const hasNone = locations.addressList.value?.some(shows) === false;
  return (
    <Screen
      title={t('my_address')}
      cards
      actions={layout.isDesktop && !hasNone && addButton}
      onRefresh={() => locations.getAddressList()}
      footer={!layout.isDesktop && !hasNone && morvaneSession.isLoggedIn && addButton}
    >
      <AddressList
        className="tablet:grid-cols-2 tablet:gap-5 grid gap-3"
        shows={shows}
        empty={
          <NoDataScreen type="address" text="no_address_found">
            {addButton}
          </NoDataScreen>
        }
      >
        {(address) => (
          <AddressWidget
            address={address}
            onSelect={forCheckout ? () => void choose(address) : undefined}
            onEdit={() => navigator.to(pages.editAddress({ id: address.id, data: address, page: 'address' }))}
            onDelete={() => void askToDelete(address)}
          />
        )}
      </AddressList>
    </Screen>
  );
});

/**
 * Shows the line together with house and floor, because two entries can share the same line and
 * the customer has to see which one will go.
 */
const askToDelete = (address: AddressModel) =>
  confirm({
    picture: Images.warning,
    title: t('are_you_sure_want_to_delete_address'),
    description: (
      <>
        <p>{address.address}</p>
        <p>{doorOf(address)}</p>
      </>
    ),
    danger: true,
    run: () => find(LocationController).deleteUserAddressByID(address),
  });
