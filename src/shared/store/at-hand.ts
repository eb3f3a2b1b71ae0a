import { readJson } from '#/platform/json';
import { preferences } from '#/platform/preferences';
import { objectIn } from '#/shared/records/record';

import type { StoredRequest } from './app-database';
import { audience } from './audience';

/** Storage keys of the responses that the first screens are made of. */
export const namesAtHand = [
  'first_configuration',
  'first_categories',
  'first_services',
  'provider_configuration',
  'serviceman_configuration',
  'provider_overview',
  'provider_dashboard',
  'serviceman_dashboard',
  'serviceman_ongoing',
  'serviceman_accepted',
] as const;
export type NameAtHand = (typeof namesAtHand)[number];

/** Estimated time until the first screen is shown, in ms. */
const quietMoment = 3000;

/** Returns a text that identifies the request, and the user, zone and language that its response is for. */
const markOf = ({ endPoint, account, zone, language, forEveryone }: StoredRequest) =>
  [endPoint, language, ...(forEveryone ? [] : [account, zone])].join(' ');

/**
 * Responses that the first screen shows at once. They are in `preferences`, since on a slow phone the
 * database opens later than the home page is drawn.
 */
export const atHand = {
  read(name: NameAtHand, request: StoredRequest): unknown {
    const kept = objectIn(readJson(preferences.text(name)));
    return kept.for === markOf(request) ? kept.body : undefined;
  },

  /** Stores a response some seconds later, because writing would slow down the first screen. */
  keep(name: NameAtHand, request: StoredRequest, body: unknown) {
    setTimeout(() => {
      // Don't store data of an account that has signed out meanwhile.
      if (markOf({ ...request, ...audience() }) === markOf(request))
        preferences.set(name, JSON.stringify({ for: markOf(request), body }));
    }, quietMoment);
  },
};
