import { amount, arranged, firstOf, type Of, record } from './record';

export const coordinates = { latitude: amount, longitude: amount };
/** What servicemen get of their business names them in short. */
export const Coordinates = arranged(record(coordinates), ({ latitude, longitude, lat, lng }) => ({
  latitude: firstOf(latitude, lat),
  longitude: firstOf(longitude, lng),
}));
export type Coordinates = Of<typeof Coordinates>;
