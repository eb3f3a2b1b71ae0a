import { createAtom, reaction } from 'mobx';

import { readJson } from '#/platform/json';
import { onChangedElsewhere, preferences } from '#/platform/preferences';
import { savedAddressKey as key } from '#/shared/session/stored-session';

import { AddressModel } from './address-model';

/** Re-renders views when the address changes: after a sign-in, its contact person arrives a little later. */
const shown = createAtom('saved address');

/** The address where the customer wants services. It is stored on the device, for guests too. */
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
   * Calls `hear` when another tab has changed the saved place, or only its zone (`hasMoved` is false then).
   * Returns a function that stops this.
   */
  onMovedElsewhere(hear: (hasMoved: boolean) => void) {
    const place = () => {
      const { lat, lon, zoneId } = savedAddress.read() ?? {};
      return { point: [lat, lon].join(), zoneId };
    };
    let last = place();
    // Changes in this tab must not be taken for changes in another one.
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
