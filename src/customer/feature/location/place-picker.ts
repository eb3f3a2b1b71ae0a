import type { AddressModel } from '#/shared/address/address-model';
import { savedAddress } from '#/shared/address/saved-address';
import { PointPicker } from '#/shared/map/point-picker';
import { MapPoint } from '#/shared/place/map-point';
import { find } from '#/ui/registry';

import { defaultPosition, LocationController, positionOf } from './location-controller';

interface PickerSettings {
  /** The address to edit. It keeps its text and zone until the map moves. */
  start?: AddressModel | undefined;
  /** Whether the address is for a checkout. It must then stay in the same service zone. */
  fromCheckout?: boolean | undefined;
}

/**
 * Creates the state of a map on which the customer picks a place. By default, the map starts at the saved
 * address.
 */
export function placePicker({ start = {}, fromCheckout = false }: PickerSettings = {}) {
  const locations = find(LocationController);
  const saved = savedAddress.read() ?? {};
  const position = positionOf(start);
  const point = new MapPoint({
    places: locations.places,
    zoneAt: (place) => locations.getZone(place),
    within: fromCheckout ? (start.zoneId ?? saved.zoneId ?? '') : undefined,
    start: position && { ...start, ...position },
  });
  return new PointPicker(point, { known: position ?? positionOf(saved), ground: defaultPosition() });
}
