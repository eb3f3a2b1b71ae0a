import { createAtom } from 'mobx';

import { readJson } from '#/platform/json';
import { onChangedElsewhere, preferences } from '#/platform/preferences';
import { one, record, text } from '#/shared/records/record';
import { savedAddressKey as key } from '#/shared/session/stored-session';

import { AddressModel } from './address-model';
import { withoutDoor } from './house-in-line';

/** The home of a customer whose session ran out. */
const homeKey = 'home_left';
const Home = record({ waitsFor: text, address: one(AddressModel) });

/** Views that show it follow it: right after a sign-in its contact person is still on the way. */
const shown = createAtom('saved address');

/** Where the customer wants services. Kept on the device, for guests too. */
export const savedAddress = {
  read(): AddressModel | undefined {
    shown.reportObserved();
    return AddressModel.read(readJson(preferences.text(key)));
  },

  write(address: AddressModel) {
    const isKept = preferences.set(key, JSON.stringify(AddressModel.toJson(address)));
    shown.reportChanged();
    return isKept;
  },

  forgetContact() {
    const address = savedAddress.read();
    if (address) savedAddress.write({ ...address, contactPersonName: '', contactPersonNumber: '' });
  },

  /** The place stays, and nothing of the home there. That waits, if it does, for nobody but the same customer. */
  leaveHome({ waitsFor }: { waitsFor?: string | undefined } = {}) {
    const saved = savedAddress.read();
    if (!saved) return;
    if (waitsFor) preferences.set(homeKey, JSON.stringify(Home.toJson({ waitsFor, address: saved })));
    const { id: _, floor: __, street: ___, house, address = '', ...place } = saved;
    const noContact = { contactPersonName: '', contactPersonNumber: '' };
    savedAddress.write({ ...place, ...noContact, address: withoutDoor(address, house) });
  },

  /** Called whenever the customer's own data has been loaded. */
  comeHome(userId = '') {
    const { waitsFor, address: home } = Home.fromJson(readJson(preferences.text(homeKey)));
    preferences.remove(homeKey);
    const here = savedAddress.read();
    if (home && here && waitsFor === userId && home.lat === here.lat && home.lon === here.lon)
      savedAddress.write({ ...here, ...home, zoneId: here.zoneId });
  },

  /** Calls back when another tab has taken the customer to another place, and returns a way to stop listening. */
  onMovedElsewhere(hear: () => void) {
    const place = () => {
      const { lat, lon, zoneId } = savedAddress.read() ?? {};
      return [lat, lon, zoneId].join();
    };
    let last = place();
    return onChangedElsewhere(key, () => {
      if (place() !== last) hear();
      last = place();
    });
  },
};
