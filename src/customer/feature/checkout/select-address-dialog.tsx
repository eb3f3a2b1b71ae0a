import { LocateFixed, Map, Pencil, Plus } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { AddressList } from '#/customer/feature/address/address-list';
import { PlaceRow } from '#/customer/feature/address/place-row';
import {
  isSameAddress,
  isSamePoint,
  LocationController,
} from '#/customer/feature/location/location-controller';
import { MvLocationSheet } from '#/customer/feature/location/location-sheet';
import { Images } from '#/customer/images';
import { pages } from '#/customer/pages';
import type { AddressModel } from '#/shared/address/address-model';
import { labelIcons, labelName, readLabel } from '#/shared/address/label-icons';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { EmptyView } from '#/ui/status/empty-view';
import { t, type TextKey } from '#/ui/texts';
import { useRun } from '#/ui/use-run';
import { layout } from '#/ui/width';

import type { Visit } from './visit';

export interface PlaceChoice {
  visit: Visit;
  /** Address from the customer's job post, if a provider's offer for it is being booked. */
  ofPost?: AddressModel | undefined;
}

/** Lets a customer choose where the service of this booking takes place. */
export function openSelectAddress(choice: PlaceChoice) {
  const view = <SelectAddressDialog {...choice} />;
  const options = { title: t('where_you_want_to_take_the_service'), width: 480 };
  return layout.isDesktop ? navigator.dialog(view, options) : navigator.sheet(view, options);
}

const SelectAddressDialog = observer(function SelectAddressDialog({ visit, ofPost }: PlaceChoice) {
  const layer = useLayer();
  const locations = find(LocationController);
  const [isChecking, run] = useRun();
  const here = locations.getUserAddress();
  const { place: current } = visit;
  // The customer's saved address (`here`) may be in another zone than this booking.
  const zone = current.zoneId ?? here?.zoneId;
  const isHere = zone === here?.zoneId;
  const entryOf = (place: AddressModel) =>
    locations.addressList.value?.find(({ id }) => id !== undefined && id === place.id);
  // The customer may have corrected the job post's address.
  const ofPostNow = ofPost && !current.id && isSamePoint(ofPost, current) ? current : ofPost;

  const isCurrent = (place: AddressModel = {}) => !current.id && isSameAddress(place, current);
  // An address written only for this booking gets its own row, where the customer can correct it.
  const isWritten = !current.id && !isCurrent(here) && !isCurrent(ofPostNow);

  const choose = async (address: AddressModel) => {
    if (!(await locations.setAddressIndex(address, zone))) return;
    visit.somebodyElse = undefined;
    layer.close();
  };
  const leaveFor = (page: string) => {
    layer.close();
    void visit.openForm(page);
  };

  const rowOf = (title: TextKey, place: AddressModel) => {
    const data = { ...place, id: undefined };
    return (
      <PlaceRow
        icon={<LocateFixed size={20} aria-hidden />}
        title={t(title)}
        place={place}
        chosen={isCurrent(place)}
        // `data` has no id, so the form changes only this booking's address and not the address book.
        onSelect={() => leaveFor(pages.editAddress({ data, page: 'checkout' }))}
      />
    );
  };

  return (
    <div className="px-2 pt-1 pb-4" aria-busy={isChecking}>
      {isWritten && rowOf('place_for_this_time', current)}
      {ofPostNow && !(isHere && entryOf(ofPostNow)) && rowOf('place_of_your_post', ofPostNow)}
      {isHere && here && rowOf('place_you_chose', here)}
      <AddressList
        // The booked services are only sold in this zone, so hide addresses in other zones.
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
                place={address}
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
          {/* An offer is only valid in its post's zone, so don't let the customer choose another zone. */}
          {!ofPost && (
            <PlaceRow
              icon={<Map size={20} aria-hidden />}
              title={t('wanted_in_other_area')}
              text={t('wanted_in_other_area_hint')}
              onSelect={() => {
                layer.close();
                MvLocationSheet.show();
              }}
            />
          )}
        </>
      )}
    </div>
  );
});
