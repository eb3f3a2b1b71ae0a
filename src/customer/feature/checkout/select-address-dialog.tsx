import { LocateFixed, Map, Pencil, Plus } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { AddressList } from '#/customer/feature/address/address-list';
import { PlaceRow } from '#/customer/feature/address/place-row';
import { LocationController } from '#/customer/feature/location/location-controller';
import { MvLocationSheet } from '#/customer/feature/location/location-sheet';
import { Images } from '#/customer/images';
import { pages } from '#/customer/pages';
import type { AddressModel } from '#/shared/address/address-model';
import { labelIcons, labelName, readLabel } from '#/shared/address/label-icons';
import { EmptyView } from '#/ui/empty-view';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';
import { useRun } from '#/ui/use-run';
import { layout } from '#/ui/width';

interface Choice {
  current: AddressModel;
  /** Where the customer's post wanted the service that an offer is for. */
  ofPost?: AddressModel | undefined;
}

/** Lets a customer choose where the service of this booking takes place. */
export function openSelectAddress(choice: Choice) {
  const view = <SelectAddressDialog {...choice} />;
  const options = { title: t('where_you_want_to_take_the_service'), width: 480 };
  return layout.isDesktop ? navigator.dialog(view, options) : navigator.sheet(view, options);
}

const SelectAddressDialog = observer(function SelectAddressDialog({ current, ofPost }: Choice) {
  const layer = useLayer();
  const locations = find(LocationController);
  const [isChecking, run] = useRun();
  const here = locations.getUserAddress();
  // An offer can be for a place in another zone than where the customer looks around now.
  const zone = current.zoneId ?? here?.zoneId;
  const isHere = zone === here?.zoneId;
  const place = isHere ? here : (ofPost ?? current);
  // Corrected there, it is right the next time too.
  const entry = locations.addressList.value?.find(({ id }) => id !== undefined && id === place?.id);

  const choose = async (address: AddressModel) => {
    if (await locations.setAddressIndex(address, zone)) layer.close();
  };
  const leaveFor = (page: string) => {
    layer.close();
    navigator.to(page);
  };

  return (
    <div className="px-2 pt-1 pb-4" aria-busy={isChecking}>
      <PlaceRow
        icon={<LocateFixed size={20} aria-hidden />}
        title={t(isHere ? 'place_you_chose' : 'place_of_your_post')}
        text={place?.address}
        onSelect={() =>
          leaveFor(pages.editAddress({ id: entry?.id, data: { ...place, id: undefined }, page: 'checkout' }))
        }
      />
      <AddressList
        // Services are only sold in their zone.
        shows={(address) => address.zoneId === zone}
        className="flex flex-col"
        empty={
          <EmptyView
            picture={Images.emptyAddress}
            title={t(
              locations.addressList.value?.length
                ? 'saved_addresses_are_elsewhere'
                : 'you_dont_have_any_saved_address_yet',
            )}
          />
        }
      >
        {(address) => {
          const Icon = labelIcons[readLabel(address.addressLabel) ?? 'others'];
          return (
            <div className="flex items-center">
              <PlaceRow
                icon={<Icon size={20} aria-hidden />}
                title={labelName(address.addressLabel)}
                text={address.address}
                chosen={address.id !== undefined && address.id === current.id}
                onSelect={() => run(() => choose(address))}
              />
              <button
                type="button"
                aria-label={`${t('edit_address')}: ${labelName(address.addressLabel)}`}
                className="icon-button text-hint size-11 shrink-0"
                onClick={() =>
                  leaveFor(pages.editAddress({ id: address.id, data: address, page: 'checkout' }))
                }
              >
                <Pencil size={18} />
              </button>
            </div>
          );
        }}
      </AddressList>
      {isHere && (
        <>
          <PlaceRow
            icon={<Plus size={20} aria-hidden />}
            title={t('add_new_address')}
            onSelect={() => leaveFor(pages.addAddress({ page: 'checkout' }))}
          />
          <PlaceRow
            icon={<Map size={20} aria-hidden />}
            title={t('wanted_in_other_area')}
            text={t('wanted_in_other_area_hint')}
            onSelect={() => {
              layer.close();
              MvLocationSheet.show();
            }}
          />
        </>
      )}
    </div>
  );
});
