import type { Answer } from '#/shared/api/answer';
import { ask, askForOne } from '#/shared/api/ask';
import type { Ask } from '#/shared/api/load';
import { readAsOf } from '#/shared/records/when-asked';

import type { DataSourceEnum } from './data-sync-repo';

/** A repository's request, from either source. */
type Fetch = (source: DataSourceEnum) => Promise<Answer | undefined>;
type Read<T> = (content: unknown) => T | undefined;

async function showStored<T>(fetch: Fetch, read: Read<T>, preview: (stored: T) => void) {
  try {
    const answer = await fetch('local');
    const stored = answer && readAsOf(-Infinity, () => read(answer.content));
    if (stored !== undefined) preview(stored);
  } catch (error) {
    console.error(error);
  }
}

export const DataSyncHelper = {
  /**
   * Asks a `Load` or a `PagedList` for the stored answer first, then for the fresh one:
   * `this.cart.from(DataSyncHelper.ask(…, Cart.read))`.
   */
  ask:
    <T>(fetch: Fetch, read: Read<T>): Ask<T> =>
    async (preview) => {
      await showStored(fetch, read, preview);
      return ask(fetch('client') as Promise<Answer>, read);
    },

  /** The same for one thing, which may be gone. */
  askForOne:
    <T>(fetch: Fetch, read: Read<T>): Ask<T | null> =>
    async (preview) => {
      await showStored(fetch, read, preview);
      return askForOne(fetch('client') as Promise<Answer>, read);
    },
};
