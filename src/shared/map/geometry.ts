import type { Position } from '#/platform/position';

/** The smallest box around some positions. */
export interface Box {
  readonly southwest: Position;
  readonly northeast: Position;
}

/** The place that a map shows for any pair of numbers: no latitude beyond the poles, longitudes once around. */
export const onMap = ({ latitude, longitude }: Position): Position => ({
  latitude: Math.min(90, Math.max(-90, latitude)),
  longitude:
    longitude >= -180 && longitude < 180 ? longitude : ((((longitude + 180) % 360) + 360) % 360) - 180,
});

/** Coordinates as records hold them, once both numbers are there. */
export function readPosition(latitude: unknown, longitude: unknown): Position | undefined {
  const [north, east] = [latitude, longitude].map((value) =>
    typeof value === 'string' && value.trim() ? Number(value) : value,
  );
  if (typeof north !== 'number' || typeof east !== 'number') return undefined;
  return Number.isFinite(north) && Number.isFinite(east)
    ? onMap({ latitude: north, longitude: east })
    : undefined;
}

/** The mean of the positions; nothing for none. */
export function middleOf(positions: readonly Position[]): Position | undefined {
  if (positions.length === 0) return undefined;
  const mean = (of: (position: Position) => number) =>
    positions.reduce((sum, position) => sum + of(position), 0) / positions.length;
  return onMap({ latitude: mean((one) => one.latitude), longitude: mean((one) => one.longitude) });
}

const tileSize = 256;

/** How far the second position is to the right of the first one, and below it, on a map with this zoom. */
export function pixelsBetween(one: Position, other: Position, zoom: number): [right: number, down: number] {
  const perDegree = (tileSize * 2 ** zoom) / 360;
  // Towards the poles a map stretches its degrees of latitude.
  const stretched = perDegree / Math.cos((one.latitude * Math.PI) / 180);
  return [(other.longitude - one.longitude) * perDegree, (one.latitude - other.latitude) * stretched];
}

/** Whether two positions are the same but for the pixel that a map rounds to. */
export const isSamePixel = (one: Position, other: Position, zoom: number) =>
  pixelsBetween(one, other, zoom).every((pixels) => Math.abs(pixels) <= 1.5);
