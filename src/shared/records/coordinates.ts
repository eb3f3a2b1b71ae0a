import { amount, arranged, firstOf, type Of, record } from './record';

export const coordinates = { latitude: amount, longitude: amount };
/** Coordinates whose keys may also be `lat` and `lng`, as in the business data that servicemen get. */
export const Coordinates = arranged(record(coordinates), ({ latitude, longitude, lat, lng }) => ({
  latitude: firstOf(latitude, lat),
  longitude: firstOf(longitude, lng),
}));
export type Coordinates = Of<typeof Coordinates>;
