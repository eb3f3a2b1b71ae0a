import { observableRef } from 'mobx';

import { saveAddress } from '#/customer/feature/address/save-address';
import { isSamePoint, LocationController } from '#/customer/feature/location/location-controller';
import type { AddressModel } from '#/shared/address/address-model';
import type { Outcome } from '#/shared/api/change';
import { type Of, one, record, text } from '#/shared/records/record';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';

import { isSamePerson, selectedAddressModel } from './booking-address';

/** A contact person for a single `Visit`, instead of the address's usual contact person. */
export const OneTimeContact = record({
  contactPersonName: text,
  contactPersonNumber: text,
  /** The only address for which this contact person is used. */
  place: one(record({ id: text, address: text, lat: text, lon: text })),
});
export type OneTimeContact = Of<typeof OneTimeContact>;

/**
 * The address to which the provider comes, and the contact person there. It belongs to a booking, or to work
 * for which the customer wants offers.
 */
export class Visit {
  @observableRef accessor somebodyElse: OneTimeContact | undefined;

  constructor(private readonly chosen?: () => AddressModel | undefined) {}

  /** The chosen address, or else the saved one, with its usual contact person. */
  get place(): AddressModel {
    const locations = find(LocationController);
    return this.chosen?.() ?? selectedAddressModel(locations.getUserAddress(), locations.forCart.address);
  }

  /** The address to send to the server, including the contact person. */
  get address(): AddressModel {
    const { place, somebodyElse } = this;
    if (!somebodyElse || !isSamePlace(place, somebodyElse.place)) return place;
    const { contactPersonName, contactPersonNumber } = somebodyElse;
    // For an address with an id, the server would use the usual contact person.
    return { ...place, contactPersonName, contactPersonNumber, id: undefined };
  }

  /**
   * Sets the contact person. If both name and number are new, this is another person, for this booking only.
   * If only one of them is new, it is a correction, and is saved in the address.
   */
  async setContact(person: Omit<OneTimeContact, 'place'>): Promise<Outcome> {
    const { place } = this;
    const corrected = { ...place, ...person };
    const isOther = !isSamePerson(place, corrected);
    this.somebodyElse = isOther ? { ...person, place } : undefined;
    return isOther || saveAddress(corrected, { edited: place, fromCheckout: true });
  }

  async openForm(page: string) {
    const before = this.place;
    await navigator.to(page).result;
    this.dropOutdatedContact(before);
  }

  /** Forgets the one-time contact person if the address has changed. */
  dropOutdatedContact(before: AddressModel) {
    const { place, somebodyElse } = this;
    const isStillMet =
      place.id === before.id && isSamePerson(before, place) && isSamePlace(before, somebodyElse?.place);
    // Store `place` again: its point on the map may have changed.
    this.somebodyElse = isStillMet && somebodyElse ? { ...somebodyElse, place } : undefined;
  }
}

/**
 * Whether two addresses are the same place. If one has no id yet, the text must match too, because many
 * customers write another address without moving the pin on the map.
 */
export const isSamePlace = (one: AddressModel, other: AddressModel = one) =>
  one.id && other.id ? one.id === other.id : isSamePoint(one, other) && one.address === other.address;
