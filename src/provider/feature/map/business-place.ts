import { observable } from 'mobx';

import { atStart } from '#/platform/process';
import type { PlaceInZone } from '#/shared/place/map-point';

/**
 * Place that the user has just picked on the map for the business. The form reads it from here, which works
 * even if the app was reloaded on the map page.
 */
export let businessPlace: { picked: PlaceInZone | undefined };
atStart(() => {
  businessPlace = observable({ picked: undefined }, undefined, { deep: false });
});
