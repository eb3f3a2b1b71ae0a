import type { Position } from '#/platform/position';

export interface Box {
  readonly southwest: Position;
  readonly northeast: Position;
}

/** Returns a valid position: limits the latitude to the poles, and wraps the longitude into -180 to 180. */
export const onMap = ({ latitude, longitude }: Position): Position => ({
  latitude: Math.min(90, Math.max(-90, latitude)),
  longitude:
    longitude >= -180 && longitude < 180 ? longitude : ((((longitude + 180) % 360) + 360) % 360) - 180,
});

/** Reads coordinates that may be numbers or text. Returns `undefined` if one of them is invalid. */
export function readPosition(latitude: unknown, longitude: unknown): Position | undefined {
  const [north, east] = [latitude, longitude].map((value) =>
    typeof value === 'string' && value.trim() ? Number(value) : value,
  );
  if (typeof north !== 'number' || typeof east !== 'number') return undefined;
  return Number.isFinite(north) && Number.isFinite(east)
    ? onMap({ latitude: north, longitude: east })
    : undefined;
}

/** Returns the mean of the positions, or `undefined` for an empty list. */
export function middleOf(positions: readonly Position[]): Position | undefined {
  if (positions.length === 0) return undefined;
  const mean = (of: (position: Position) => number) =>
    positions.reduce((sum, position) => sum + of(position), 0) / positions.length;
  return onMap({ latitude: mean((one) => one.latitude), longitude: mean((one) => one.longitude) });
}

const tileSize = 256;

/** Returns how many pixels `other` is to the right of `one` and below it, on a map with this zoom. */
export function pixelsBetween(one: Position, other: Position, zoom: number): [right: number, down: number] {
  const perDegree = (tileSize * 2 ** zoom) / 360;
  // On maps, a degree of latitude gets longer towards the poles.
  const stretched = perDegree / Math.cos((one.latitude * Math.PI) / 180);
  return [(other.longitude - one.longitude) * perDegree, (one.latitude - other.latitude) * stretched];
}

/**
 * Returns whether a map shows both positions at the same pixel, or at neighbouring ones because of rounding.
 */
export const isSamePixel = (one: Position, other: Position, zoom: number) =>
  pixelsBetween(one, other, zoom).every((pixels) => Math.abs(pixels) <= 1.5);
