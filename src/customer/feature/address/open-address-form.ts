import { LocationController } from '#/customer/feature/location/location-controller';
import { placePicker } from '#/customer/feature/location/place-picker';
import { AddressForm } from '#/shared/address/address-form';
import type { AddressModel } from '#/shared/address/address-model';
import { usualDialCode } from '#/shared/phone/dial-code';
import { find } from '#/ui/registry';

/** A form of its own for each opening: nothing stays from the one before. */
export function openAddressForm(edited: AddressModel | undefined, fromCheckout: boolean) {
  // Whoever books is usually at home to open the door.
  const customer = find(LocationController).contactPerson();
  const contactPersonNumber = edited?.contactPersonNumber || customer.contactPersonNumber;
  return new AddressForm({
    picker: placePicker({ start: edited, fromCheckout }),
    address: { ...customer, ...edited, contactPersonNumber },
    dialCode: usualDialCode(),
  });
}
