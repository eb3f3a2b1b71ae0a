import { action, observable, observableRef } from 'mobx';

import { integer, isObject, many, type Reader, record } from '#/shared/records/record';
import { Abandoned } from '#/ui/abandoned';

import { ReadFailure } from './ask';

export interface PageOf<T> {
  readonly data: readonly T[];
  readonly currentPage: number;
  readonly lastPage: number;
  readonly total: number;
}

const Frame = record({ currentPage: integer, lastPage: integer, total: integer });

/** Reads one page of a list. A response without page numbers counts as the only page. */
export const pageOf = <T>(reader: Reader<T>) => ({
  read(this: void, json: unknown): PageOf<T> | undefined {
    const data = many(reader).read(json);
    const { currentPage = 1, lastPage = 1, total } = Frame.fromJson(json);
    return data && { data, currentPage, lastPage, total: total ?? data.length };
  },
});

/** Searches all pages of a list on the server for a row that `fits`; null if there is none. */
export async function findInPages<T>(
  ask: (page: number) => Promise<PageOf<T> | ReadFailure>,
  fits: (row: T) => boolean,
) {
  for (let number = 1; ; number++) {
    // The next page is only needed if this one doesn't have the row.
    // oxlint-disable-next-line no-await-in-loop
    const page = await ask(number);
    if (page instanceof ReadFailure) return page;
    const found = page.data.find(fits);
    if (found !== undefined || number >= page.lastPage) return found ?? null;
  }
}

/** Loads a page of the list. Until the first page is there, `preview` can show a stored copy of it. */
type AskPage<Page> = (
  page: number,
  preview: (stored: Page) => void,
) => Promise<Page | ReadFailure | undefined>;

type Change<T> = { row: T; isNew: boolean } | 'removed';

/** Returns the key of a row: its id, or the row itself if it has no id. */
const keyOf = (row: unknown) => {
  const id = isObject(row) ? row.id : undefined;
  return typeof id === 'string' || typeof id === 'number' ? String(id) : row;
};

/**
 * A list that is loaded page by page. Rows are known by their id, so a row that moves to the next page shows
 * only once. If the app changes a row while a request is running, the response doesn't undo that.
 */
export class PagedList<T, Page extends PageOf<T> = PageOf<T>> {
  /** Undefined until the first page is loaded. */
  @observableRef accessor items: readonly T[] | undefined;
  /** The page that was loaded last. It may have other fields besides the rows. */
  @observableRef accessor newest: Page | undefined;
  @observable accessor total = 0;
  @observable accessor loading = false;
  @observable accessor failed = false;
  /** The explanation of the failure for the user, if known. */
  @observable accessor reason: string | undefined;
  @observable accessor page = 0;
  @observable accessor lastPage = 0;
  private latest = 0;
  private ask: AskPage<Page> | undefined;
  /** The pages that are being loaded, or that failed to load. */
  private awaited: { from: number; to: number } | undefined;
  /**
   * Rows that the app has changed since the last request was sent, by their key. The response doesn't undo
   * these changes.
   */
  private readonly changes = new Map<unknown, Change<T>>();

  get hasMore() {
    return this.page < this.lastPage;
  }

  /**
   * Loads the first page, or reloads all pages that are shown. Call `clear()` before using another filter.
   * `ask` also loads later pages, so don't read the filter inside it: it may have changed by then.
   */
  from(ask: AskPage<Page>) {
    this.ask = ask;
    return this.refresh();
  }

  refresh() {
    return this.load(1, this.page);
  }

  /** Loads the next page, unless a request is running or has failed, or no page is left. */
  async more() {
    if (!this.awaited && this.hasMore) await this.load(this.page + 1);
  }

  /**
   * Loads all remaining pages, for lists that the app has to sort or search because the server can't.
   * `isWanted` tests the last loaded row of a sorted list: if false, loading stops.
   */
  async rest(isWanted?: (last: T) => boolean) {
    if (!isWanted) {
      if (!this.awaited && this.hasMore) await this.load(this.page + 1, this.lastPage);
      return;
    }
    const last = this.items?.at(-1);
    const { page } = this;
    if (!last || !this.hasMore || !isWanted(last)) return;
    await this.more();
    if (this.page > page) await this.rest(isWanted);
  }

  /** Loads the pages again that failed to load. */
  async retry() {
    if (this.awaited) await this.load(this.awaited.from, this.awaited.to);
  }

  /** Adds a row that the server has just created, at the top. */
  add(row: T) {
    this.change(keyOf(row), { row, isNew: true });
  }

  /** Replaces a changed row, if the list has it. */
  put(row: T) {
    const known = this.changes.get(keyOf(row));
    this.change(keyOf(row), { row, isNew: typeof known === 'object' && known.isNew });
  }

  /** Removes a row that the server has deleted. */
  async remove(id: string | number) {
    const { items, page, awaited } = this;
    this.change(String(id), 'removed');
    // The rows below the removed one have moved up by one, so load the last page again for its new last row.
    if (awaited) await this.load(Math.min(awaited.from, page), awaited.to);
    else if (this.items !== items && this.hasMore) await this.load(page);
  }

  clear() {
    this.latest++;
    this.items = this.newest = this.awaited = undefined;
    this.total = this.page = this.lastPage = 0;
    this.loading = this.failed = false;
  }

  private async load(first: number, last = first) {
    const { ask } = this;
    if (!ask) return;
    const mine = ++this.latest;
    const from = Math.max(1, first);
    const to = Math.max(from, last);
    this.awaited = { from, to };
    this.changes.clear();
    this.loading = true;
    this.failed = false;
    let refusal: ReadFailure | undefined;
    const askFor = async (number: number) => {
      try {
        const answer = await ask(number, (stored) => {
          if (mine === this.latest && !this.items) this.take([stored], 1);
        });
        if (!(answer instanceof ReadFailure)) return answer;
        refusal ??= answer;
        return undefined;
      } catch (error) {
        if (error instanceof Abandoned) throw error;
        console.error(error);
        return undefined;
      }
    };
    const answers = await Promise.all(
      Array.from({ length: to - from + 1 }, (_, index) => askFor(from + index)),
    );
    if (mine !== this.latest) return;
    // Some requested pages may no longer exist, because the list has become shorter.
    const wanted = answers.slice(0, Math.max(1, (answers[0]?.lastPage ?? 1) - from + 1));
    const pages = wanted.filter((page) => page !== undefined);
    this.loading = false;
    this.failed = pages.length < wanted.length;
    this.reason = this.failed ? refusal?.reason : undefined;
    if (this.failed) {
      // If a later page fails, the end of the list shows the failure, so only a failed refresh needs a
      // message.
      if (this.items && from === 1) refusal?.tell();
      return;
    }
    this.awaited = undefined;
    // If the total has shrunk, rows were deleted elsewhere, and others have moved up to pages that are
    // already loaded. So load all pages again.
    if (from > 1 && pages.some(({ total }) => total < this.total)) await this.load(1, to);
    else this.take(pages, from);
  }

  @action private take(pages: readonly Page[], from: number) {
    const known = from > 1 && this.items ? this.items : [];
    const rows = new Map([...known, ...pages.flatMap(({ data }) => data)].map((row) => [keyOf(row), row]));
    this.items = [...rows.values()];
    this.page = from + pages.length - 1;
    this.newest = pages.at(-1);
    for (const { data, lastPage, total } of pages.slice(-1)) {
      // A page without rows is the last one, even if the server names a later page.
      this.lastPage = data.length > 0 ? lastPage : this.page;
      this.total = total;
    }
    for (const [key, change] of this.changes) this.apply(key, change);
  }

  private change(key: unknown, change: Change<T>) {
    this.changes.set(key, change);
    this.apply(key, change);
  }

  private apply(key: unknown, change: Change<T>) {
    const { items } = this;
    if (!items) return;
    const place = items.findIndex((row) => keyOf(row) === key);
    if (change === 'removed') {
      if (place < 0) return;
      this.items = items.toSpliced(place, 1);
      this.total--;
    } else if (place >= 0) {
      this.items = items.with(place, change.row);
    } else if (change.isNew) {
      this.items = [change.row, ...items];
      this.total++;
    }
  }
}
