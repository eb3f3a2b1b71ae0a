import { amount, type Of, record } from './record';

export const Coordinates = record({ latitude: amount, longitude: amount });
export type Coordinates = Of<typeof Coordinates>;
