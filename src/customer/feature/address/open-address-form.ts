import { LocationController } from '#/customer/feature/location/location-controller';
import { placePicker } from '#/customer/feature/location/place-picker';
import { AddressForm } from '#/shared/address/address-form';
import type { AddressModel } from '#/shared/address/address-model';
import { usualDialCode } from '#/shared/phone/dial-code';
import { find } from '#/ui/registry';

/** Creates a form for a new address, or for the `edited` one. */
export function openAddressForm(edited: AddressModel | undefined, fromCheckout: boolean) {
  // By default, the customer is the contact person.
  const customer = find(LocationController).contactPerson();
  const contactPersonNumber = edited?.contactPersonNumber || customer.contactPersonNumber;
  return new AddressForm({
    picker: placePicker({ start: edited, fromCheckout }),
    address: { ...customer, ...edited, contactPersonNumber },
    dialCode: usualDialCode(),
  });
}
