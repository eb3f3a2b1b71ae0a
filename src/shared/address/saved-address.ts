import { createAtom } from 'mobx';

import { readJson } from '#/platform/json';
import { onChangedElsewhere, preferences } from '#/platform/preferences';
import { savedAddressKey as key } from '#/shared/session/stored-session';

import { AddressModel } from './address-model';
import { withHouse } from './house-in-line';

/** Whose home it is. */
const ownerKey = 'home_of';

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

  /** The place stays; nothing of the home of who wanted services there does. */
  forgetHome() {
    preferences.remove(ownerKey);
    const saved = savedAddress.read();
    if (!saved) return;
    const { id: _, floor: __, street: ___, house = '', address = '', ...place } = saved;
    savedAddress.write({ ...place, address: withHouse(address, house) });
  },

  /** After a session that ran out the home is still there, for nobody but the same customer. */
  belongTo(userId: string) {
    if ((preferences.text(ownerKey) ?? userId) !== userId) savedAddress.forgetHome();
    preferences.set(ownerKey, userId);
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
