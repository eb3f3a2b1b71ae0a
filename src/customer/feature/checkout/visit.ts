import { observableRef } from 'mobx';

import { saveAddress } from '#/customer/feature/address/save-address';
import { isSamePoint, LocationController } from '#/customer/feature/location/location-controller';
import type { AddressModel } from '#/shared/address/address-model';
import type { Outcome } from '#/shared/api/change';
import { type Of, one, record, text } from '#/shared/records/record';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';

import { isSamePerson, selectedAddressModel } from './booking-address';

/** Whom the provider meets this one time, in place of who opens the door there otherwise. */
export const OneTimeContact = record({
  contactPersonName: text,
  contactPersonNumber: text,
  /** The place for which he was named: at another one nobody waits. */
  place: one(record({ id: text, address: text, lat: text, lon: text })),
});
export type OneTimeContact = Of<typeof OneTimeContact>;

/** Where the provider comes for one booking or post, and whom he meets there. */
export class Visit {
  @observableRef accessor somebodyElse: OneTimeContact | undefined;

  constructor(private readonly chosen?: () => AddressModel | undefined) {}

  /** As it stands in the address book, if it does. */
  get place(): AddressModel {
    const locations = find(LocationController);
    return this.chosen?.() ?? selectedAddressModel(locations.getUserAddress(), locations.forCart.address);
  }

  /** As it goes out: of an entry of the address book the server would take all, who opens the door there too. */
  get address(): AddressModel {
    const { place, somebodyElse } = this;
    if (!somebodyElse || !isSamePlace(place, somebodyElse.place)) return place;
    const { contactPersonName, contactPersonNumber } = somebodyElse;
    return { ...place, contactPersonName, contactPersonNumber, id: undefined };
  }

  /** Who is named here is met; the address book hears only of a correction. */
  async name(person: Omit<OneTimeContact, 'place'>): Promise<Outcome> {
    const { place } = this;
    const corrected = { ...place, ...person };
    const isOther = !isSamePerson(place, corrected);
    this.somebodyElse = isOther ? { ...person, place } : undefined;
    return isOther || saveAddress(corrected, { edited: place, fromCheckout: true });
  }

  async openForm(page: string) {
    const before = this.place;
    await navigator.to(page).result;
    this.comeFromForm(before);
  }

  /** Who is named last is met: whoever takes another address in its form, or writes somebody else there, has named somebody. */
  comeFromForm(before: AddressModel) {
    const { place, somebodyElse } = this;
    const isStillMet =
      place.id === before.id && isSamePerson(before, place) && isSamePlace(before, somebodyElse?.place);
    // The pin may have been moved.
    this.somebodyElse = isStillMet && somebodyElse ? { ...somebodyElse, place } : undefined;
  }
}

/**
 * The address book may tell only later whose door it is. The point alone says too little: many leave the pin where it is
 * and write another address.
 */
export const isSamePlace = (one: AddressModel, other: AddressModel = one) =>
  one.id && other.id ? one.id === other.id : isSamePoint(one, other) && one.address === other.address;
