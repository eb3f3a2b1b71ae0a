import type { Position } from '#/platform/position';
import { PvApiClient } from '#/provider/api/api-client';
import { configuration } from '#/provider/api/configuration';
import { PointPicker } from '#/shared/map/point-picker';
import { MapPoint } from '#/shared/place/map-point';
import { Places } from '#/shared/place/places';
import type { Coordinates } from '#/shared/records/coordinates';
import { find } from '#/ui/registry';

const dhaka = { latitude: 23.8103, longitude: 90.4125 };

/** Returns the center of the map if no place is known yet. */
function defaultCenter() {
  const { lat: latitude, lon: longitude } = configuration().defaultLocation?.default ?? {};
  return asPosition({ latitude, longitude }) ?? dhaka;
}

const asPosition = ({ latitude, longitude }: Coordinates = {}): Position | undefined =>
  latitude === undefined || longitude === undefined ? undefined : { latitude, longitude };

export type KnownPlace = Coordinates & { readonly address?: string | undefined };

/**
 * Creates the state of a map on which the user picks a place. The address in `start` is kept until the user
 * moves the map.
 */
export function placePicker(start?: KnownPlace) {
  const places = new Places(find(PvApiClient));
  const known = asPosition(start);
  const point = new MapPoint({ places, start: start?.address && known ? { ...start, ...known } : undefined });
  return { places, picker: new PointPicker(point, { known, ground: defaultCenter() }) };
}
