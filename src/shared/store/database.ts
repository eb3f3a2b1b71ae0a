import { pause } from '#/platform/pause';
import { preferences } from '#/platform/preferences';
import { atStart } from '#/platform/process';

import type { AppDatabase, Audience, CacheResponseData, StoredRequest } from './app-database';
import { filledKey, storeWorker } from './worker';

type Operation = 'getCacheResponseById' | 'insertOrUpdate' | 'keepFor' | 'forget';

export interface Call {
  id: number;
  operation: Operation;
  values: unknown[];
}

export interface Answered {
  id: number;
  result?: unknown;
  failure?: string;
}

type Operations = Pick<AppDatabase, Operation>;

/** Time before the database opens on a first visit, in ms, so that it doesn't delay the first screen. */
const firstVisitPause = 3000;
/** Time limit for reading a stored response, in ms, because the request to the server waits for it. */
const storeTimeout = 2000;

/** The stored responses. If reading or writing fails, the app goes on without them. */
class Store {
  private opened: Promise<Operations> | undefined;

  async getCacheResponseById(request: StoredRequest): Promise<CacheResponseData | undefined> {
    if (!preferences.flag(filledKey)) return undefined;
    const stored = this.run(request, (database) => database.getCacheResponseById(request));
    return Promise.race([stored, pause(storeTimeout)]);
  }

  async insertOrUpdate(request: StoredRequest, header: string, response: string) {
    await this.run(request, async (database) => {
      await database.insertOrUpdate(request, header, response);
      preferences.set(filledKey, true);
    });
  }

  async forget(audience: Audience) {
    if (this.opened ?? preferences.flag(filledKey)) {
      await this.run(audience, (database) => database.forget(audience.account));
    }
  }

  private async run<T>(audience: Audience, work: (database: Operations) => Promise<T>) {
    try {
      this.opened ??= this.open(audience);
      return await work(await this.opened);
    } catch (error) {
      console.debug(`Stored answers: ${String(error)}`);
      return undefined;
    }
  }

  private async open(audience: Audience) {
    if (!preferences.flag(filledKey) && !substitute) await pause(firstVisitPause);
    const database = await (substitute?.() ?? openInWorker());
    await database.keepFor(audience);
    return database;
  }
}

/** Starts the worker that has the database, and returns functions that call it. */
function openInWorker(): Operations {
  const worker = storeWorker();
  const waiting = new Map<number, (answered: Answered) => void>();
  let lastId = 0;
  let broken = false;

  worker.addEventListener('message', ({ data }: MessageEvent<Answered>) => {
    waiting.get(data.id)?.(data);
    waiting.delete(data.id);
  });
  worker.addEventListener('error', () => {
    broken = true;
    for (const [id, answer] of waiting) answer({ id, failure: 'the worker is gone' });
  });

  const call = (operation: Operation, values: unknown[]) =>
    new Promise<unknown>((resolve, reject) => {
      if (broken) throw new Error('the worker is gone');
      const id = ++lastId;
      waiting.set(id, ({ result, failure }) => (failure ? reject(new Error(failure)) : resolve(result)));
      worker.postMessage({ id, operation, values } satisfies Call);
    });
  return {
    getCacheResponseById: (...values) =>
      call('getCacheResponseById', values) as Promise<CacheResponseData | undefined>,
    insertOrUpdate: (...values) => call('insertOrUpdate', values) as Promise<void>,
    keepFor: (...values) => call('keepFor', values) as Promise<void>,
    forget: (...values) => call('forget', values) as Promise<void>,
  };
}

type Opener = () => Promise<Operations>;
let substitute: Opener | undefined;

/** Replaces the database's web worker in tests, which have no web workers. */
export function setDatabase(opener: Opener) {
  substitute = opener;
}

export let database: Store;
atStart(() => {
  database = new Store();
});
