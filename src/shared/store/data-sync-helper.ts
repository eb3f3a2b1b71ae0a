import type { Answer } from '#/shared/api/answer';
import { ask, askForOne } from '#/shared/api/ask';
import type { Ask } from '#/shared/api/load';
import { readAsOf } from '#/shared/records/when-asked';

import type { DataSourceEnum } from './data-sync-repo';

/** A repository's request: gets the response from the server, or an earlier one from the device. */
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
  /** Returns a function that passes the stored response to `preview`, then returns the server's response. */
  ask:
    <T>(fetch: Fetch, read: Read<T>): Ask<T> =>
    async (preview) => {
      await showStored(fetch, read, preview);
      return ask(fetch('client') as Promise<Answer>, read);
    },

  /** Like `ask`, but for a single record: the result is null if the record no longer exists. */
  askForOne:
    <T>(fetch: Fetch, read: Read<T>): Ask<T | null> =>
    async (preview) => {
      await showStored(fetch, read, preview);
      return askForOne(fetch('client') as Promise<Answer>, read);
    },
};
