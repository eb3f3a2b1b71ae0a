import type { Position } from '#/platform/position';
import { readPosition } from '#/shared/map/geometry';
import { Coordinates } from '#/shared/records/coordinates';
import { integer, many, type Of, record, text } from '#/shared/records/record';

/** An area in which services are sold. */
export const ZoneModel = record({
  id: text,
  name: text,
  /** Corners of the zone's outline. */
  formattedCoordinates: many(Coordinates),
  status: integer,
  createdAt: text,
  updatedAt: text,
});
export type ZoneModel = Of<typeof ZoneModel>;

/** Returns the corners of a zone's outline; an empty list if it has none. */
export const outlineOf = ({ formattedCoordinates = [] }: ZoneModel): Position[] =>
  formattedCoordinates
    .map(({ latitude, longitude }) => readPosition(latitude, longitude))
    .filter((corner) => corner !== undefined);
