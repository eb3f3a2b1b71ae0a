import openLibrary, { type Sqlite3Static } from '@sqlite.org/sqlite-wasm';

import { AppDatabase } from './app-database';
import type { Answered, Call } from './database';

const name = '/cache_response_new_db.sqlite';

async function openFile(sqlite: Sqlite3Static) {
  // Keeps the files if they can't be opened, because another tab may have locked them.
  const files = await sqlite.installOpfsSAHPoolVfs({ name: 'morvane', preserveOnInitFailure: true });
  try {
    return await AppDatabase.open(new files.OpfsSAHPoolDb(name));
  } catch {
    // The file is broken or from another version of the app. Delete it, since the server can send all data
    // again.
    await files.wipeFiles();
    return AppDatabase.open(new files.OpfsSAHPoolDb(name));
  }
}

async function open() {
  const sqlite = await openLibrary();
  // In a second tab, on a full disk or without file storage, keep the database in memory until the page
  // closes.
  return openFile(sqlite).catch(() => AppDatabase.open(new sqlite.oo1.DB(':memory:')));
}

const opened = open();
// Ignores the failure here, because every request below reports it.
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
