import type { ServiceLocationType } from '#/customer/feature/location/location-controller';
import type { AddressModel } from '#/shared/address/address-model';
import { filled } from '#/shared/form/filled';

/** Returns the address for a booking: `selected` if it lies in the zone of `saved`, else `saved`. */
export function selectedAddressModel(
  saved: AddressModel | undefined,
  selected: AddressModel | undefined,
  place: ServiceLocationType = 'customer',
): AddressModel {
  const address = selected && selected.zoneId === saved?.zoneId ? selected : saved;
  // At the provider's own place, only the contact person matters, not where the customer lives.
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

/** Whether an address has a contact person's name and number. In old addresses, a missing one is "null". */
export const hasContact = ({ contactPersonName, contactPersonNumber }: AddressModel) =>
  filled(contactPersonName) && filled(contactPersonNumber);

/** Whether the contact person is the same: a new name or a new number alone is only a correction. */
export const isSamePerson = (before: AddressModel, now: AddressModel) =>
  !hasContact(before) ||
  before.contactPersonName === now.contactPersonName ||
  before.contactPersonNumber === now.contactPersonNumber;
