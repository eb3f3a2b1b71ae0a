import { amount, arranged, firstOf, type Of, record } from './record';

export const coordinates = { latitude: amount, longitude: amount };
/** Coordinates of a place. Some responses call them `lat` and `lng`. */
export const Coordinates = arranged(record(coordinates), ({ latitude, longitude, lat, lng }) => ({
  latitude: firstOf(latitude, lat),
  longitude: firstOf(longitude, lng),
}));
export type Coordinates = Of<typeof Coordinates>;
