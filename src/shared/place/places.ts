import type { Position } from '#/platform/position';
import { succeeded } from '#/shared/api/answer';
import { ask, type ReadFailure } from '#/shared/api/ask';
import { path } from '#/shared/api/path';
import type { Headers, RequestClient } from '#/shared/api/request-client';
import { isObject, many } from '#/shared/records/record';

import {
  AddressFormat,
  type AddressParts,
  partsOf,
  type Place,
  PlaceDetails,
  PredictionModel,
  type Suggestion,
} from './place-models';

const listIn = (content: unknown, key: string) => (isObject(content) ? content[key] : undefined);

/** Returns the places that a search has found. If the response contains no list, returns an empty one. */
const readSuggestions = (content: unknown) =>
  (many(PredictionModel).read(listIn(content, 'suggestions')) ?? []).flatMap(({ placePrediction }) => {
    const { placeId, text } = placePrediction ?? {};
    return placeId && text?.text ? [{ placeId, text: text.text }] : [];
  });

/** Requests about places: their addresses, positions, and a search by name. */
export class Places {
  constructor(
    private readonly client: RequestClient,
    /**
     * Headers for address lookups. They don't name the zone of the customer's saved address, because the
     * results must not depend on it.
     */
    private readonly neutralHeaders?: Headers,
  ) {}

  /** Returns the address of a point, or an empty object if there is none or the request failed. */
  async getAddressFromGeocode({ latitude, longitude }: Position): Promise<AddressParts> {
    const answer = await this.client.getData(
      path`/api/v1/customer/config/geocode-api?lat=${latitude}&lng=${longitude}`,
      this.neutralHeaders,
    );
    const { content } = answer;
    if (!succeeded(answer) || !isObject(content) || content.status !== 'OK') return {};
    const first = many(AddressFormat).read(content.results)?.[0];
    return { ...partsOf(first?.addressComponents), address: first?.formattedAddress };
  }

  searchLocation(text: string): Promise<readonly Suggestion[] | ReadFailure> {
    const request = this.client.getData(
      path`/api/v1/customer/config/place-api-autocomplete?search_text=${text}`,
    );
    return ask(request, readSuggestions, 'default_200');
  }

  /** Returns the position of a suggestion, or `undefined` if the request failed. */
  async getPlaceDetails({ placeId, text }: Suggestion): Promise<Place | undefined> {
    const answer = await this.client.getData(
      path`/api/v1/customer/config/place-api-details?placeid=${placeId}`,
    );
    const details = succeeded(answer) ? PlaceDetails.fromJson(answer.content) : {};
    const { latitude, longitude } = details.location ?? {};
    if (latitude === undefined || longitude === undefined) return undefined;
    return { ...partsOf(details.addressComponents), address: text, latitude, longitude };
  }
}
