import { observable, observableRef, runInAction } from 'mobx';

import type { Answer } from '#/shared/api/answer';
import { ask } from '#/shared/api/ask';
import { PagedList } from '#/shared/api/paged-list';
import { navigator } from '#/ui/navigator';

import type { ReportFilter } from './report-filter';
import type { ReportChoices, ReportPage } from './report-models';

/** Data of one tab of a report: the rows that match the filter, and the totals from the same response. */
export class ReportTab<Row, Report extends ReportChoices> {
  readonly rows = new PagedList<Row, ReportPage<Row, Report>>();

  constructor(
    private readonly request: (page: number) => Promise<Answer>,
    private readonly read: (content: unknown, page: number) => ReportPage<Row, Report> | undefined,
  ) {}

  get report() {
    return this.rows.newest?.report;
  }

  load() {
    return this.rows.from((page) => ask(this.request(page), (content) => this.read(content, page)));
  }
}

interface AnyTab {
  readonly report: ReportChoices | undefined;
  load(): Promise<unknown>;
}

/** Part of a report's controller that the filter page and the filter chips use. */
export interface Filtered {
  readonly filter: ReportFilter;
  readonly choices: ReportChoices;
  open(): Promise<void>;
  apply(filter: ReportFilter): Promise<void>;
  clear(): Promise<void>;
}

/** A report with several tabs, which all use the same filter. */
export class ReportController<Tabs extends Record<string, AnyTab>> implements Filtered {
  @observableRef accessor filter: ReportFilter = {};
  @observableRef accessor tabs: Tabs;
  @observable accessor tab: keyof Tabs & string;
  /** Options for the filter, from the latest response. */
  @observableRef accessor choices: ReportChoices = {};
  private latest = 0;

  constructor(
    private readonly tabsFor: (filter: ReportFilter) => Tabs,
    private readonly first: keyof Tabs & string,
  ) {
    this.tabs = tabsFor({});
    this.tab = first;
  }

  /** Drops the filter and all loaded data. */
  reset() {
    this.latest++;
    this.filter = {};
    this.tabs = this.tabsFor({});
    this.tab = this.first;
  }

  async open(tab = this.tab) {
    this.tab = tab;
    const { tabs } = this;
    await tabs[tab]?.load();
    this.keepChoices(tabs[tab]);
  }

  /**
   * Loads the report with another filter. The old report shows until the response comes. If the user has left
   * the page by then, the new filter is dropped.
   */
  async apply(filter: ReportFilter, tab = this.tab) {
    const mine = ++this.latest;
    const tabs = this.tabsFor(filter);
    const { here } = navigator;
    await tabs[tab]?.load();
    if (mine !== this.latest || here.isLeft) return;
    runInAction(() => {
      this.filter = filter;
      this.tabs = tabs;
      this.tab = tab;
      this.keepChoices(tabs[tab]);
    });
  }

  clear() {
    return this.apply({}, this.first);
  }

  private keepChoices(tab: AnyTab | undefined) {
    if (tab?.report) this.choices = tab.report;
  }
}
