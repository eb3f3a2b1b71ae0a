import { readJson } from '#/platform/json';
import { preferences } from '#/platform/preferences';
import { one, record, text } from '#/shared/records/record';

import { AddressModel } from './address-model';
import { withoutDoor } from './beside-line';
import { savedAddress } from './saved-address';

const homeKey = 'home_left';
const Home = record({ waitsFor: text, address: one(AddressModel) });

/** What becomes of the home in the saved place when its customer goes, and comes back. */
export const leftHome = {
  forgetContact() {
    const address = savedAddress.read();
    if (address) savedAddress.write({ ...address, contactPersonName: '', contactPersonNumber: '' });
  },

  /** The place stays, and nothing of the home there. That waits, if it does, for nobody but the same customer. */
  leave({ waitsFor }: { waitsFor?: string | undefined } = {}) {
    const saved = savedAddress.read();
    if (!saved) return;
    if (waitsFor) preferences.set(homeKey, JSON.stringify(Home.toJson({ waitsFor, address: saved })));
    const { id: _, addressType: __, floor: ___, street: ____, house: _____, address = '', ...place } = saved;
    const noContact = { contactPersonName: '', contactPersonNumber: '' };
    // Some write nothing but their door.
    const area = withoutDoor(address) || place.city || [place.lat, place.lon].join(', ');
    savedAddress.write({ ...place, ...noContact, address: area });
  },

  /** Called whenever the customer's own data has been loaded. */
  comeBack(userId = '') {
    const { waitsFor, address: home } = Home.fromJson(readJson(preferences.text(homeKey)));
    preferences.remove(homeKey);
    const here = savedAddress.read();
    if (home && here && waitsFor === userId && home.lat === here.lat && home.lon === here.lon)
      savedAddress.write({ ...here, ...home, zoneId: here.zoneId });
  },
};
