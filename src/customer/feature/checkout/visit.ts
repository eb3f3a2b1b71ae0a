import { observableRef } from 'mobx';

import { saveAddress } from '#/customer/feature/address/save-address';
import { isSamePoint, LocationController } from '#/customer/feature/location/location-controller';
import { AddressModel } from '#/shared/address/address-model';
import { type Outcome, whenDone } from '#/shared/api/change';
import { type Of, one, record, text } from '#/shared/records/record';
import { find } from '#/ui/registry';

import { isSamePerson, selectedAddressModel } from './booking-address';

/** Whom the provider meets this one time, and who opens the door there otherwise. */
export const SomebodyElse = record({
  contactPersonName: text,
  contactPersonNumber: text,
  insteadOf: one(AddressModel),
});
export type SomebodyElse = Of<typeof SomebodyElse>;

type Contact = Pick<AddressModel, 'contactPersonName' | 'contactPersonNumber'>;

/** Who is named last is met: whoever chooses another address, or writes a name there, has named somebody. */
const isStillSo = (before: AddressModel, now: AddressModel) =>
  before.contactPersonName === now.contactPersonName &&
  before.contactPersonNumber === now.contactPersonNumber &&
  (before.id === now.id || (!now.id && isSamePoint(before, now)));

/** Where the provider comes for one booking or post, and whom he meets there. */
export class Visit {
  @observableRef accessor somebodyElse: SomebodyElse | undefined;

  constructor(private readonly chosen?: () => AddressModel | undefined) {}

  /** As it stands in the address book, if it does. */
  get place(): AddressModel {
    const locations = find(LocationController);
    return this.chosen?.() ?? selectedAddressModel(locations.getUserAddress(), locations.selectedAddress);
  }

  /** As it goes out: of an entry of the address book the server would take all, who opens the door there too. */
  get address(): AddressModel {
    const { place } = this;
    const { insteadOf, ...person } = this.somebodyElse ?? {};
    if (!insteadOf) return place;
    // The address book may tell only now which entry the place is: nobody has chosen that.
    const isFound =
      !insteadOf.id && !find(LocationController).selectedAddress && isSamePoint(insteadOf, place);
    return isFound || isStillSo(insteadOf, place) ? { ...place, ...person, id: undefined } : place;
  }

  /** False when it is only a correction, of which the address book has to hear. */
  meets(person: Contact) {
    const { place } = this;
    const isOther = !isSamePerson(place, { ...place, ...person });
    this.somebodyElse = isOther ? { ...person, insteadOf: place } : undefined;
    return isOther;
  }

  /** Who is named here is met; the address book hears only of a correction. */
  async name(person: Contact): Promise<Outcome> {
    const { place } = this;
    if (this.meets(person)) return true;
    const corrected = { ...place, ...person };
    return whenDone(saveAddress(corrected, { edited: place, fromCheckout: true }), () => {
      // Where that is heard of late, somebody else may have been named since.
      const { somebodyElse } = this;
      if (somebodyElse?.insteadOf?.id === place.id)
        this.somebodyElse = { ...somebodyElse, insteadOf: this.place };
    });
  }
}
