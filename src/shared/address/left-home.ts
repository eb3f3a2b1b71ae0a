import { readJson } from '#/platform/json';
import { preferences } from '#/platform/preferences';
import { one, record, text } from '#/shared/records/record';

import { AddressModel } from './address-model';
import { withoutDoor } from './beside-line';
import { savedAddress } from './saved-address';

const homeKey = 'home_left';
const Home = record({ waitsFor: text, address: one(AddressModel) });

/**
 * Reduces the saved address to its area at a sign-out. If the session has only expired, restores the full
 * address when the same customer signs in again.
 */
export const leftHome = {
  forgetContact() {
    const address = savedAddress.read();
    if (address) savedAddress.write({ ...address, contactPersonName: '', contactPersonNumber: '' });
  },

  /**
   * Removes house, flat and contact person from the saved address at a sign-out. If the session has only
   * expired, `waitsFor` is the user's id, and the full address is stored until that user signs in again.
   */
  leave({ waitsFor }: { waitsFor?: string | undefined } = {}) {
    const saved = savedAddress.read();
    if (!saved) return;
    if (waitsFor) preferences.set(homeKey, JSON.stringify(Home.toJson({ waitsFor, address: saved })));
    const { id: _, addressType: __, floor: ___, street: ____, house: _____, address = '', ...place } = saved;
    const noContact = { contactPersonName: '', contactPersonNumber: '' };
    // If the address line has only house and flat, `withoutDoor` returns '': use the city or the coordinates.
    const area = withoutDoor(address) || place.city || [place.lat, place.lon].join(', ');
    savedAddress.write({ ...place, ...noContact, address: area });
  },

  /** Restores the full saved address when the same customer has signed in again. */
  comeBack(userId = '') {
    const { waitsFor, address: home } = Home.fromJson(readJson(preferences.text(homeKey)));
    preferences.remove(homeKey);
    const here = savedAddress.read();
    if (home && here && waitsFor === userId && home.lat === here.lat && home.lon === here.lon)
      savedAddress.write({ ...here, ...home, zoneId: here.zoneId });
  },
};
