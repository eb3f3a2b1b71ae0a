import { readJson } from '#/platform/json';
import { preferences } from '#/platform/preferences';
import { one, record, text } from '#/shared/records/record';

import { AddressModel } from './address-model';
import { withoutDoor } from './beside-line';
import { savedAddress } from './saved-address';

const homeKey = 'home_left';
const Home = record({ waitsFor: text, address: one(AddressModel) });

/** Removes the customer's home from the saved address at a sign-out, and restores it when the customer comes back. */
export const leftHome = {
  forgetContact() {
    const address = savedAddress.read();
    if (address) savedAddress.write({ ...address, contactPersonName: '', contactPersonNumber: '' });
  },

  /** Reduces the saved address to its area. With `waitsFor`, a user id, the home is stored until that user is back. */
  leave({ waitsFor }: { waitsFor?: string | undefined } = {}) {
    const saved = savedAddress.read();
    if (!saved) return;
    if (waitsFor) preferences.set(homeKey, JSON.stringify(Home.toJson({ waitsFor, address: saved })));
    const { id: _, addressType: __, floor: ___, street: ____, house: _____, address = '', ...place } = saved;
    const noContact = { contactPersonName: '', contactPersonNumber: '' };
    // Some address lines consist of nothing but house and flat.
    const area = withoutDoor(address) || place.city || [place.lat, place.lon].join(', ');
    savedAddress.write({ ...place, ...noContact, address: area });
  },

  /** Restores the home if this is the customer it waits for. Called when the customer's account has been loaded. */
  comeBack(userId = '') {
    const { waitsFor, address: home } = Home.fromJson(readJson(preferences.text(homeKey)));
    preferences.remove(homeKey);
    const here = savedAddress.read();
    if (home && here && waitsFor === userId && home.lat === here.lat && home.lon === here.lon)
      savedAddress.write({ ...here, ...home, zoneId: here.zoneId });
  },
};
