import { observableRef } from 'mobx';

import { saveAddress } from '#/customer/feature/address/save-address';
import { isSamePoint, LocationController } from '#/customer/feature/location/location-controller';
import type { AddressModel } from '#/shared/address/address-model';
import type { Outcome } from '#/shared/api/change';
import { type Of, one, record, text } from '#/shared/records/record';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';

import { isSamePerson, selectedAddressModel } from './booking-address';

/** A contact person for one booking or post only, instead of the address's usual one. */
export const OneTimeContact = record({
  contactPersonName: text,
  contactPersonNumber: text,
  /** The place that the person was named for; at any other place the usual contact person counts. */
  place: one(record({ id: text, address: text, lat: text, lon: text })),
});
export type OneTimeContact = Of<typeof OneTimeContact>;

/** The place and the contact person of one booking or post. */
export class Visit {
  @observableRef accessor somebodyElse: OneTimeContact | undefined;

  constructor(private readonly chosen?: () => AddressModel | undefined) {}

  /** The chosen address, or else the saved one, with its usual contact person. */
  get place(): AddressModel {
    const locations = find(LocationController);
    return this.chosen?.() ?? selectedAddressModel(locations.getUserAddress(), locations.forCart.address);
  }

  /**
   * The address to send. With a one-time contact it has no id, or the server would use the usual contact
   * person.
   */
  get address(): AddressModel {
    const { place, somebodyElse } = this;
    if (!somebodyElse || !isSamePlace(place, somebodyElse.place)) return place;
    const { contactPersonName, contactPersonNumber } = somebodyElse;
    return { ...place, contactPersonName, contactPersonNumber, id: undefined };
  }

  /**
   * Sets the contact person. A different person is for this visit only; a corrected name or number is saved.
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

  /**
   * Forgets the one-time contact if the address form, now closed, has changed the place or its contact
   * person.
   */
  dropOutdatedContact(before: AddressModel) {
    const { place, somebodyElse } = this;
    const isStillMet =
      place.id === before.id && isSamePerson(before, place) && isSamePlace(before, somebodyElse?.place);
    // The point on the map may have changed, so store the place again.
    this.somebodyElse = isStillMet && somebodyElse ? { ...somebodyElse, place } : undefined;
  }
}

/**
 * Whether two addresses are the same place. An address may get its id later, so the text is compared if one
 * has none: many customers write another address without moving the pin.
 */
export const isSamePlace = (one: AddressModel, other: AddressModel = one) =>
  one.id && other.id ? one.id === other.id : isSamePoint(one, other) && one.address === other.address;
