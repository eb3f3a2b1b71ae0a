import { createAtom, reaction } from 'mobx';

import { readJson } from '#/platform/json';
import { onChangedElsewhere, preferences } from '#/platform/preferences';
import { savedAddressKey as key } from '#/shared/session/stored-session';

import { AddressModel } from './address-model';

/** MobX atom that re-renders views when the saved address changes. */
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
   * Calls `hear` when another tab has changed the position or the zone of the saved address. `hasMoved` is
   * `false` if only the zone is new. Returns a function to unsubscribe.
   */
  onMovedElsewhere(hear: (hasMoved: boolean) => void) {
    const place = () => {
      const { lat, lon, zoneId } = savedAddress.read() ?? {};
      return { point: [lat, lon].join(), zoneId };
    };
    let last = place();
    // Remember this tab's own changes, so that the callback is only called for changes in other tabs.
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
