import { createAtom, reaction } from 'mobx';

import { readJson } from '#/platform/json';
import { onChangedElsewhere, preferences } from '#/platform/preferences';
import { savedAddressKey as key } from '#/shared/session/stored-session';

import { AddressModel } from './address-model';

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

  /**
   * Calls back when another tab has taken the customer to another place, or has learned that this one lies in another zone.
   * Returns a way to stop listening.
   */
  onMovedElsewhere(hear: (hasMoved: boolean) => void) {
    const place = () => {
      const { lat, lon, zoneId } = savedAddress.read() ?? {};
      return { point: [lat, lon].join(), zoneId };
    };
    let last = place();
    // This tab may have moved itself.
    const stopLooking = reaction(place, (now) => {
      last = now;
    });
    const stopListening = onChangedElsewhere(key, () => {
      const before = last;
      last = place();
      const hasMoved = last.point !== before.point;
      if (hasMoved || last.zoneId !== before.zoneId) hear(hasMoved);
    });
    return () => {
      stopLooking();
      stopListening();
    };
  },
};
