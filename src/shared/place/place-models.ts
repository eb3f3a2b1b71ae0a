import type { Position } from '#/platform/position';
import { Coordinates } from '#/shared/records/coordinates';
import { as, many, type Of, one, record, text } from '#/shared/records/record';

export const AddressComponent = record({ longName: text, shortName: text, types: many(text) });
export type AddressComponent = Of<typeof AddressComponent>;

/** An address that the server has found for a point. */
export const AddressFormat = record({
  formattedAddress: text,
  addressComponents: many(AddressComponent),
  types: many(text),
});

export const PredictionModel = record({
  placePrediction: as(
    'placePrediction',
    one(record({ placeId: as('placeId', text), text: one(record({ text })) })),
  ),
});

export const PlaceDetails = record({
  name: text,
  id: text,
  types: many(text),
  formattedAddress: as('formattedAddress', text),
  location: one(Coordinates),
  displayName: as('displayName', one(record({ text, languageCode: as('languageCode', text) }))),
  addressComponents: many(AddressComponent),
});

/** An address line, with its house number, street and so on, as far as they are known. */
export interface AddressParts {
  readonly address?: string | undefined;
  readonly house?: string | undefined;
  readonly street?: string | undefined;
  readonly city?: string | undefined;
  readonly zipCode?: string | undefined;
  readonly country?: string | undefined;
}

/** A point on the map, with its address as far as that is known. */
export interface Place extends Position, AddressParts {}

/** A result of a place search. */
export interface Suggestion {
  readonly placeId: string;
  readonly text: string;
}

const kinds: [part: keyof AddressParts, ...types: string[]][] = [
  ['country', 'country'],
  ['city', 'locality', 'political'],
  ['house', 'street_number'],
  ['street', 'route'],
  ['zipCode', 'postal_code'],
];

export function partsOf(components: readonly AddressComponent[] = []): AddressParts {
  const found = kinds.map(([part, ...types]) => {
    const component = components.findLast((one) => types.every((type) => one.types?.includes(type)));
    return [part, component?.longName] as const;
  });
  return Object.fromEntries(found.filter(([, name]) => name));
}
