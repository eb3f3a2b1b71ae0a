import { readJson } from '#/platform/json';
import { preferences } from '#/platform/preferences';
import { objectIn } from '#/shared/records/record';

import type { StoredRequest } from './app-database';
import { audience } from './audience';

/** The answers that a first screen is made of, by the names under which the device keeps them. */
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

/** By then the first screen stands. */
const quietMoment = 3000;

/** For whom and for which question an answer holds. */
const markOf = ({ endPoint, account, zone, language, forEveryone }: StoredRequest) =>
  [endPoint, language, ...(forEveryone ? [] : [account, zone])].join(' ');

/** Opening the store takes a slow phone longer than drawing home. What home begins with is kept where it is read at once. */
export const atHand = {
  read(name: NameAtHand, request: StoredRequest): unknown {
    const kept = objectIn(readJson(preferences.text(name)));
    return kept.for === markOf(request) ? kept.body : undefined;
  },

  /** Writing takes a moment, and the first screen is just being drawn. */
  keep(name: NameAtHand, request: StoredRequest, body: unknown) {
    setTimeout(() => {
      // Who has signed out meanwhile leaves nothing behind.
      if (markOf({ ...request, ...audience() }) === markOf(request))
        preferences.set(name, JSON.stringify({ for: markOf(request), body }));
    }, quietMoment);
  },
};
