import type { ServiceLocationType } from '#/customer/feature/location/location-controller';
import type { AddressModel } from '#/shared/address/address-model';
import { filled } from '#/shared/form/filled';

/** Where a booking goes: to the address chosen for it, if that lies in the zone whose services it holds. */
export function selectedAddressModel(
  saved: AddressModel | undefined,
  selected: AddressModel | undefined,
  place: ServiceLocationType = 'customer',
): AddressModel {
  const address = selected && selected.zoneId === saved?.zoneId ? selected : saved;
  // The customer goes to the provider, who only has to know who comes.
  const away = place === 'provider' && {
    address: '',
    country: '',
    city: '',
    street: '',
    floor: '',
    house: '',
  };
  return { ...address, ...away };
}

/** Whether the provider can reach somebody. Old addresses hold the word "null". */
export const hasContact = ({ contactPersonName, contactPersonNumber }: AddressModel) =>
  filled(contactPersonName) && filled(contactPersonNumber);

/** Another name or another number is a correction; with both it is somebody else, who is met at this booking only. */
export const isSamePerson = (before: AddressModel, now: AddressModel) =>
  !hasContact(before) ||
  before.contactPersonName === now.contactPersonName ||
  before.contactPersonNumber === now.contactPersonNumber;
