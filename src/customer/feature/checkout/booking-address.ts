import type { ServiceLocationType } from '#/customer/feature/location/location-controller';
import type { AddressModel } from '#/shared/address/address-model';
import { filled } from '#/shared/form/filled';

/** Returns the address for a booking: `selected` if it is in the same zone as `saved`, or else `saved`. */
export function selectedAddressModel(
  saved: AddressModel | undefined,
  selected: AddressModel | undefined,
  place: ServiceLocationType = 'customer',
): AddressModel {
  const address = selected && selected.zoneId === saved?.zoneId ? selected : saved;
  // If the customer goes to the provider, leave out where the customer lives: only the contact person
  // matters.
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

/**
 * Whether an address has a contact person's name and number. Old addresses have the text "null" if one is
 * missing.
 */
export const hasContact = ({ contactPersonName, contactPersonNumber }: AddressModel) =>
  filled(contactPersonName) && filled(contactPersonNumber);

/**
 * Whether two addresses have the same contact person. If only the name or only the number differs, it was
 * corrected and is still the same person.
 */
export const isSamePerson = (before: AddressModel, now: AddressModel) =>
  !hasContact(before) ||
  before.contactPersonName === now.contactPersonName ||
  before.contactPersonNumber === now.contactPersonNumber;
