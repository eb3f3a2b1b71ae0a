import { observable, observableRef } from 'mobx';

import { integer, isObject, many, type Reader, record } from '#/shared/records/record';

/** A page of the server's lists. */
export interface PageOf<T> {
  readonly data: readonly T[];
  readonly currentPage: number;
  readonly lastPage: number;
  readonly total: number;
}

const Frame = record({ currentPage: integer, lastPage: integer, total: integer });

/** Reads a page; what has no list of data is none. */
export const pageOf = <T>(reader: Reader<T>) => ({
  read(this: void, json: unknown): PageOf<T> | undefined {
    const data = isObject(json) ? many(reader).read(json.data) : undefined;
    const { currentPage = 1, lastPage = 1, total } = Frame.fromJson(json);
    return data && { data, currentPage, lastPage, total: total ?? data.length };
  },
});

/** May hand over a stored first page, which shows until the fresh one is here. */
type AskPage<T> = (page: number, preview: (stored: PageOf<T>) => void) => Promise<PageOf<T> | undefined>;

/** A list that arrives page by page. */
export class PagedList<T> {
  /** Absent until the first page is here. */
  @observableRef accessor items: readonly T[] | undefined;
  @observable accessor total = 0;
  @observable accessor loading = false;
  @observable accessor failed = false;
  @observable accessor page = 0;
  @observable accessor lastPage = 0;
  private latest = 0;
  private wanted = 1;
  private ask: AskPage<T> | undefined;

  get hasMore() {
    return this.page < this.lastPage;
  }

  /** Loads the first page; what is shown stays until it is here. */
  from(ask: AskPage<T>) {
    this.ask = ask;
    return this.load(1);
  }

  /** Loads the next page, unless one is on its way or none is left. */
  async more() {
    if (!this.loading && this.hasMore) await this.load(this.page + 1);
  }

  /** The failed page once more. */
  async retry() {
    await this.load(this.wanted);
  }

  refresh() {
    return this.load(1);
  }

  /** Changes the list in place, after the server confirmed it. */
  change(items: readonly T[], total = this.total) {
    this.items = items;
    this.total = total;
  }

  clear() {
    this.latest++;
    this.items = undefined;
    this.total = this.page = this.lastPage = 0;
    this.loading = this.failed = false;
  }

  private async load(number: number) {
    if (!this.ask) return;
    const mine = ++this.latest;
    this.wanted = number;
    this.loading = true;
    this.failed = false;
    const preview = (stored: PageOf<T>) => {
      if (mine === this.latest && !this.items) this.take(stored);
    };
    const page = await this.ask(number, preview).catch((error: unknown) => {
      console.error(error);
      return undefined;
    });
    if (mine !== this.latest) return;
    this.loading = false;
    this.failed = !page;
    if (page) this.take(page, number);
  }

  private take({ data, lastPage, total }: PageOf<T>, number = 1) {
    this.items = number === 1 ? data : [...(this.items ?? []), ...data];
    this.page = number;
    // A page without anything is the last one, whatever the server counts.
    this.lastPage = data.length > 0 ? lastPage : number;
    this.total = total;
  }
}
