import { amount, type Of, record } from './record';

export const coordinates = { latitude: amount, longitude: amount };
export const Coordinates = record(coordinates);
export type Coordinates = Of<typeof Coordinates>;
