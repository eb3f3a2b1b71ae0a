/*
 * Content of the side panel for changing the place. Customers who are logged in get their address
 * book, where a tap saves the address and navigates on; guests get the empty view. The buttons for
 * other ways to find a place stand below the scrolling part, so they stay in view however long the
 * list is.
 */
import { Plus } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { LocationButtons } from '#/customer/feature/location/location-buttons';
import { LocationController } from '#/customer/feature/location/location-controller';
import { openPickMapDialog } from '#/customer/feature/location/pick-map-dialog';
import { Images } from '#/customer/images';
import { pages } from '#/customer/pages';
import { morvaneSession } from '#/shared/session/session';
import { Button } from '#/ui/button';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { EmptyView } from '#/ui/status/empty-view';
import { t } from '#/ui/texts';

import { AddressList } from './address-list';
import { AddressWidget } from './address-widget';

/** The customer's address book, and buttons for other ways to choose a place. */
export default observer(function AddressSelectionDrawer() {
  const locations = find(LocationController);
  const layer = useLayer();
  // Read while rendering, so the observer can switch between list and empty view when the customer
  // logs in or out.
  const { isLoggedIn } = morvaneSession;

  // Closes the panel first, so that it doesn't stay open along with the new page. "address" means
  // that the new address isn't for a booking.
  const add = () => {
    layer.close();
    navigator.to(pages.addAddress({ page: 'address' }));
  };
  // Used in two cases: a loaded address book without entries, and a guest. For a guest,
  // `AddressList` isn't rendered at all, so it doesn't ask for addresses either.
  const empty = (
    <EmptyView
      picture={Images.emptyAddress}
      title={t('opps')}
      text={t('you_dont_have_any_saved_address_yet')}
    />
  );
  return (
    <div className="flex min-h-0 flex-1 flex-col">
      <div className="flex min-h-0 flex-1 flex-col overflow-y-auto p-5">
        {isLoggedIn && (
          <div className="mb-2 flex items-center justify-between">
            <h3 className="font-medium">{t('my_address')}</h3>
            <Button look="plain" small icon={<Plus size={18} />} onClick={add}>
              {t('add_new_address_plus')}
            </Button>
          </div>
        )}
        {isLoggedIn ? (
          <AddressList empty={empty}>
            {(address) => (
              <AddressWidget
                address={address}
                onSelect={() => void locations.saveAddressAndNavigate(address)}
              />
            )}
          </AddressList>
        ) : (
          empty
        )}
      </div>
      <div className="border-line border-t p-5">
        <LocationButtons onMap={openPickMapDialog} />
      </div>
    </div>
  );
});
