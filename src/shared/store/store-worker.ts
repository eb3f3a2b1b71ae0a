import openLibrary, { type Sqlite3Static } from '@sqlite.org/sqlite-wasm';

import { AppDatabase } from './app-database';
import type { Answered, Call } from './database';

const name = '/cache_response_new_db.sqlite';

async function openFile(sqlite: Sqlite3Static) {
  // Another tab may hold the files; failing to get them must not delete them.
  const files = await sqlite.installOpfsSAHPoolVfs({ name: 'morvane', preserveOnInitFailure: true });
  try {
    return await AppDatabase.open(new files.OpfsSAHPoolDb(name));
  } catch {
    // Broken, or from another version of the app. It holds nothing that the server can't give again.
    await files.wipeFiles();
    return AppDatabase.open(new files.OpfsSAHPoolDb(name));
  }
}

async function open() {
  const sqlite = await openLibrary();
  // A second tab, a full disk or a browser without files of its own: the answers last as long as the page.
  return openFile(sqlite).catch(() => AppDatabase.open(new sqlite.oo1.DB(':memory:')));
}

const opened = open();
// Whoever asks hears of it.
opened.catch(() => {});

addEventListener('message', ({ data: { id, operation, values } }: MessageEvent<Call>) => {
  const answer = async (): Promise<Answered> => {
    try {
      const database = await opened;
      const work = database[operation] as (...values: unknown[]) => Promise<unknown>;
      return { id, result: await work.apply(database, values) };
    } catch (error) {
      return { id, failure: String(error) };
    }
  };
  void answer().then((answered) => postMessage(answered));
});
