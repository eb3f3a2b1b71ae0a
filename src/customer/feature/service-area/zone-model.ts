import type { Position } from '#/platform/position';
import { readPosition } from '#/shared/map/geometry';
import { Coordinates } from '#/shared/records/coordinates';
import { integer, many, type Of, record, text } from '#/shared/records/record';

/** An area in which services are sold. */
export const ZoneModel = record({
  id: text,
  name: text,
  /** Its outline, corner by corner. */
  formattedCoordinates: many(Coordinates),
  status: integer,
  createdAt: text,
  updatedAt: text,
});
export type ZoneModel = Of<typeof ZoneModel>;

/** The outline's corners; none for a zone without one. */
export const outlineOf = ({ formattedCoordinates = [] }: ZoneModel): Position[] =>
  formattedCoordinates
    .map(({ latitude, longitude }) => readPosition(latitude, longitude))
    .filter((corner) => corner !== undefined);
