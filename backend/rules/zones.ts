import type { Place, State, Zone } from '../state.ts';

/** Checks whether a point is inside an outline: then a line to the east crosses it an odd number of times. */
function inside({ latitude, longitude }: Place, outline: Place[]) {
  let crossings = 0;
  for (const [index, one] of outline.entries()) {
    const next = outline[(index + 1) % outline.length] ?? one;
    if (one.latitude > latitude === next.latitude > latitude) continue;
    const slope = (next.longitude - one.longitude) / (next.latitude - one.latitude);
    if (longitude < one.longitude + (latitude - one.latitude) * slope) crossings++;
  }
  return crossings % 2 === 1;
}

export const zoneAt = (state: State, place: Place): Zone | undefined =>
  state.zones.first((zone) => zone.status === 1 && inside(place, zone.formatted_coordinates));
