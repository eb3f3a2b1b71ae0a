/*
 * Runs `PagedList` against an in-memory server that gives three rows per page. Before each case
 * the server gets eight rows and the list loads the first page, so a case starts at `a b c`. The
 * case then changes server and list, and the shared check compares the shown texts and expects the
 * server's total, with no request or failure left over.
 */
import { beforeEach, expect, test } from 'vitest';

import { PagedList, type PageOf } from './paged-list';

interface Row {
  id?: string;
  text: string;
}

let server: Row[];
let isDown: boolean;
let list: PagedList<Row>;

const row = (id: string, text = id): Row => ({ id, text });
const shown = () => list.items?.map(({ text }) => text).join(' ');

/** Reads the rows at once, but returns them later, as a slow response does. */
async function ask(page: number): Promise<PageOf<Row> | undefined> {
  const data = server.slice(page * 3 - 3, page * 3);
  const answer = { data, currentPage: page, lastPage: Math.ceil(server.length / 3), total: server.length };
  return isDown ? undefined : answer;
}

const takeFromServer = (id: string) => {
  server = server.filter((row) => row.id !== id);
};

beforeEach(async () => {
  server = 'a b c d e f g h'.split(' ').map((id) => row(id));
  isDown = false;
  list = new PagedList<Row>();
  await list.from(ask);
});

test.each<[string, () => Promise<unknown>, string]>([
  [
    'a row that moved on to the next page shows once',
    async () => {
      // Page 2 is now `c d e`, and `c` replaces the row with the same id.
      server.unshift(row('new'));
      await list.more();
    },
    'a b c d e',
  ],
  [
    'after a removal the next page skips none',
    async () => {
      takeFromServer('b');
      await list.remove('b');
      expect(shown()).toBe('a c d');
      await list.more();
    },
    'a c d e f g',
  ],
  [
    'neither does it after one that this device knows nothing of',
    async () => {
      // Page 2 reports a total of 7 instead of 8, which makes the list load pages 1 and 2 again.
      takeFromServer('b');
      await list.more();
    },
    'a c d e f g',
  ],
  [
    'a removal while the next page is on its way',
    async () => {
      // This request reads `d e f` before `b` goes. `remove` then starts a newer one for pages 1
      // and 2, so the older answer is dropped.
      const more = list.more();
      takeFromServer('b');
      await Promise.all([list.remove('b'), more]);
    },
    'a c d e f g',
  ],
  [
    'a refresh keeps the pages that show',
    async () => {
      await list.more();
      server[1] = row('b', 'B');
      server.unshift(row('new'));
      await list.refresh();
    },
    'new a B c d e',
  ],
  [
    'what was added, changed and removed outlives an older refresh',
    async () => {
      const refresh = list.refresh();
      server.unshift(row('new'));
      list.add(row('new'));
      list.put(row('b', 'B'));
      // The row must still count as new after this, or the older response, which lacks it, would
      // drop it.
      list.put(row('new', 'New'));
      await refresh;
    },
    'New a B c',
  ],
  [
    'a list that has become shorter ends earlier',
    async () => {
      await list.more();
      await list.more();
      // The refresh asks for three pages, but the first now names itself as the last, so the other
      // two are ignored.
      server.length = 2;
      await list.refresh();
      await list.more();
    },
    'a b',
  ],
  [
    'a failed refresh keeps the rows, and another try brings all pages',
    async () => {
      await list.more();
      server[0] = row('a', 'A');
      isDown = true;
      await list.refresh();
      expect([shown(), list.failed]).toEqual(['a b c d e f', true]);
      isDown = false;
      await list.retry();
    },
    'A b c d e f',
  ],
  [
    'another filter that fails at first never mixes with the rows of the one before',
    async () => {
      isDown = true;
      await list.from(async (page) => {
        const answer = await ask(page);
        return answer && { ...answer, data: answer.data.map(({ id = '' }) => row(id, `${id}!`)) };
      });
      isDown = false;
      // Does nothing, because the failed page still waits for `retry`.
      await list.more();
      expect(shown()).toBe('a b c');
      await list.retry();
    },
    'a! b! c!',
  ],
  [
    'rows without an id',
    async () => {
      // Without ids, each row object is its own key, so equal texts stay separate rows.
      server = 'a a b b c c d d'.split(' ').map((text) => ({ text }));
      await list.refresh();
      await list.more();
    },
    'a a b b c c',
  ],
])('%s', async (_, happening, expected) => {
  await happening();
  expect(shown()).toBe(expected);
  expect([list.total, list.loading, list.failed]).toEqual([server.length, false, false]);
});
