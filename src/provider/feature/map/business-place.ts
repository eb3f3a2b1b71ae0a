import { observable } from 'mobx';

import { atStart } from '#/platform/process';
import type { PlaceInZone } from '#/shared/place/map-point';

/** The place of the business that was just picked. After a reload nobody waits for the map's result any more. */
export let businessPlace: { picked: PlaceInZone | undefined };
atStart(() => {
  businessPlace = observable({ picked: undefined }, undefined, { deep: false });
});
