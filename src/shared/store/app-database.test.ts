/*
 * Checks that replaced and deleted responses leave no readable text in the database file. It fills
 * 40 rows with one phone number, overwrites them with a second, then deletes the account's rows,
 * and searches the exported bytes after the overwriting and again after the deletion.
 */
import openLibrary from '@sqlite.org/sqlite-wasm';
import { expect, test } from 'vitest';

import { AppDatabase } from './app-database';

test('the file holds nothing more of what was deleted or replaced', async () => {
  const sqlite = await openLibrary();
  const file = new sqlite.oo1.DB(':memory:');
  const inFile = (text: string) => {
    const bytes = sqlite.capi.sqlite3_js_db_export(file);
    return Buffer.from(bytes).includes(text);
  };
  const database = await AppDatabase.open(file);
  const rows = Array.from({ length: 40 }, (_, index) => `/api/v1/customer/info?${index}`);
  const store = async (phone: string) => {
    for (const endPoint of rows) {
      const request = {
        endPoint,
        body: '',
        account: 'rina',
        zone: '',
        language: 'bn',
        forEveryone: false,
      };
      // Sixty repeats of 26 characters make each response 1,560 characters long, so the 40 rows
      // spread over many pages of the file.
      await database.insertOrUpdate(request, '{}', JSON.stringify({ phone }).repeat(60));
    }
  };
  await store('+8801711000001');
  // The end points and the empty body are the same as before, so this updates the 40 rows instead
  // of adding others.
  await store('+8801711000002');
  expect([inFile('+8801711000001'), inFile('+8801711000002')]).toEqual([false, true]);
  await database.forget('rina');
  expect(inFile('+8801711000002')).toBe(false);
});
