import { isOnline } from '#/platform/connectivity';
import { type Answer, succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import type { Ask } from '#/shared/api/load';
import { isObject } from '#/shared/records/record';

import type { DataSourceEnum } from './data-sync-repo';

/** A repository's request, from either source. */
type Fetch = (source: DataSourceEnum) => Promise<Answer | undefined>;

export const DataSyncHelper = {
  /** Hands over the stored answer, then the fresh one. False when no fresh one came; the user has been told why. */
  async fetchAndSyncData(fetch: Fetch, onResponse: (body: unknown, source: DataSourceEnum) => void) {
    try {
      const stored = await fetch('local');
      if (stored) onResponse(stored.body, 'local');
    } catch (error) {
      console.error(error);
    }
    const fresh = await fetch('client');
    if (fresh && succeeded(fresh)) {
      onResponse(fresh.body, 'client');
      return true;
    }
    // Too many requests: what is stored shows already, and the next refresh will do. That there is no connection is said
    // once, above the whole app.
    const isKnown = fresh?.statusCode === 429 || (fresh?.statusCode === 1 && !isOnline());
    if (fresh && !isKnown) ApiChecker.checkApi(fresh);
    return false;
  },

  /** The same as a question for a `Load`, about the answer's content: `this.cart.from(DataSyncHelper.ask(…, Cart.read))`. */
  ask:
    <T>(fetch: Fetch, read: (content: unknown) => T | undefined): Ask<T> =>
    async (preview) => {
      let fresh: T | undefined;
      await DataSyncHelper.fetchAndSyncData(fetch, (body, source) => {
        const value = read(isObject(body) ? body.content : undefined);
        if (source === 'client') fresh = value;
        else if (value !== undefined) preview(value);
      });
      return fresh;
    },
};
