/**
 * Calculates with plain coordinates in degrees: the box around a list of positions, and the
 * great-circle distance between two points by the haversine formula, on a sphere with a radius of
 * 6378.137 km.
 */
interface Position {
  readonly latitude: number;
  readonly longitude: number;
}

const earthRadius = 6378.137;
const radians = (degrees: number) => (degrees * Math.PI) / 180;
const squaredSine = (angle: number) => Math.sin(angle / 2) ** 2;

export const MapHelper = {
  /** Returns the smallest box that contains all positions. */
  boundsFromLatLngList(positions: readonly Position[]) {
    // Without a position, `Math.min()` and `Math.max()` would return infinite corners, so the box
    // shrinks to the point 0, 0.
    if (positions.length === 0) positions = [{ latitude: 0, longitude: 0 }];
    const latitudes = positions.map(({ latitude }) => latitude);
    const longitudes = positions.map(({ longitude }) => longitude);
    return {
      southwest: { latitude: Math.min(...latitudes), longitude: Math.min(...longitudes) },
      northeast: { latitude: Math.max(...latitudes), longitude: Math.max(...longitudes) },
    };
  },

  /** Returns the distance in kilometres, or `undefined` if one of the two positions is unknown. */
  getDistanceBetweenUserCurrentLocationAndProvider(
    address: { readonly lat?: string | undefined; readonly lon?: string | undefined },
    { coordinates }: { readonly coordinates?: Partial<Position> | undefined },
  ) {
    const [lat, lon] = [Number.parseFloat(address.lat ?? ''), Number.parseFloat(address.lon ?? '')];
    // An unknown coordinate becomes NaN, which passes through all the steps below, so one check at
    // the end is enough.
    const { latitude = Number.NaN, longitude = Number.NaN } = coordinates ?? {};
    const part =
      squaredSine(radians(latitude - lat)) +
      Math.cos(radians(lat)) * Math.cos(radians(latitude)) * squaredSine(radians(longitude - lon));
    // Rounding can lift the root slightly above 1 for opposite points, where `Math.asin` would
    // return NaN.
    const distance = 2 * earthRadius * Math.asin(Math.min(1, Math.sqrt(part)));
    return Number.isNaN(distance) ? undefined : distance;
  },
};
