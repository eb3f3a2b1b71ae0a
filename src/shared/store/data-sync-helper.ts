import type { Answer } from '#/shared/api/answer';
import { ask } from '#/shared/api/ask';
import type { Ask } from '#/shared/api/load';
import { readAsOf } from '#/shared/records/when-asked';

import type { DataSourceEnum } from './data-sync-repo';

/** A repository's request, from either source. */
type Fetch = (source: DataSourceEnum) => Promise<Answer | undefined>;

export const DataSyncHelper = {
  /**
   * Asks a `Load` or a `PagedList` for the stored answer first, then for the fresh one:
   * `this.cart.from(DataSyncHelper.ask(…, Cart.read))`.
   */
  ask:
    <T>(fetch: Fetch, read: (content: unknown) => T | undefined): Ask<T> =>
    async (preview) => {
      try {
        const answer = await fetch('local');
        const stored = readAsOf(-Infinity, () => read(answer?.content));
        if (stored !== undefined) preview(stored);
      } catch (error) {
        console.error(error);
      }
      const fresh = fetch('client') as Promise<Answer>;
      return ask(fresh, read);
    },
};
