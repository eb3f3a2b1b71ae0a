import { action, observable, observableRef } from 'mobx';
import type { ComponentType, ReactNode } from 'react';

import { atStart } from '#/platform/process';

import { Fetched, fetchAhead, type FetchView } from './fetched';
import { matchPage, type Page } from './page';
import { layout } from './width';

export type LayerKind = 'page' | 'dialog' | 'sheet' | 'loader';

export interface PanelOptions {
  /** Title above the content. With `hideTitle` only screen readers get it. */
  title: string;
  hideTitle?: boolean;
  /** Id of an element whose text screen readers read out when the panel opens. */
  describedBy?: string | undefined;
  /**
   * Whether the panel opens without a tap by the user. It then ignores taps for a second, since they were
   * meant for the page below it.
   */
  unasked?: boolean;
  /** Whether a tap beside the panel, the Escape key and a back press close it. */
  dismissible?: boolean;
  /** Whether there is an "×" button beside the title. Dialogs with a "no" or "OK" button need none. */
  cross?: boolean;
  /** Maximum width in px. */
  width?: number;
  /** Edge of the window from which a sheet opens. */
  from?: 'bottom' | 'start' | 'end';
  /** Icon above the title, which is then centred. */
  icon?: ReactNode;
  /** URL of a drawing that replaces the icon. */
  picture?: string | undefined;
  /** Element next to which a dialog opens, as a menu does. */
  beside?: Element | undefined;
  /** Keeps a dialog at the top of the window, so that the keyboard doesn't cover the suggestions in it. */
  atTop?: boolean;
}

export interface LayerSettings {
  address?: string | undefined;
  options?: PanelOptions;
  onBackPress?: BackPress | undefined;
}

/**
 * Handler for a press on the back button. Returns true if it has done something, "leave" to leave the app, or
 * false to call the next handler. If all handlers return false, the page closes.
 */
export type BackPress = () => boolean | 'leave';

let lastId = 0;

/**
 * Layer on the screen: a page, dialog or sheet, or a loader, which blocks the app with a spinner. `result`
 * resolves to the value given to `close()`, or to nothing if the layer was closed without a value.
 */
export class Layer<Result = unknown> {
  readonly id = ++lastId;
  readonly since = performance.now();
  @observable accessor open = true;
  address: string | undefined;
  readonly options: PanelOptions | undefined;
  readonly result: Promise<Result | undefined>;
  /** True once the panel has been on the screen. If it closes earlier, it closes without an animation. */
  drawn = false;
  /** False if the user has just opened the page, true if it was reopened, for example by a reload. */
  isReopened = false;
  private backPresses: readonly { press: BackPress; depth: number }[] = [];
  private readonly breaks = new Set<() => unknown>();
  private settle!: (result: Result | undefined) => void;

  constructor(
    private readonly stack: Navigator,
    readonly kind: LayerKind,
    public view: ReactNode,
    { address, options, onBackPress }: LayerSettings = {},
  ) {
    this.address = address;
    this.options = options;
    if (onBackPress) this.onBack(onBackPress);
    this.result = new Promise((settle) => {
      this.settle = settle;
    });
  }

  get isOnTop() {
    return this.stack.layers.at(-1) === (this as Layer);
  }

  /**
   * Adds a handler for the back button. Handlers with a higher `depth` are called first. Returns a function
   * that removes the handler.
   */
  onBack(press: BackPress, depth = 0) {
    const added = { press, depth };
    this.backPresses = [...this.backPresses, added].toSorted((a, b) => b.depth - a.depth);
    return () => {
      this.backPresses = this.backPresses.filter((other) => other !== added);
    };
  }

  /** Calls the handlers for a back press until one of them handles it. */
  pressBack() {
    for (const { press } of this.backPresses) {
      const answer = press();
      if (answer) return answer;
    }
    return false;
  }

  /**
   * Adds a callback for when the content can't be drawn because of an error. Returns a function that removes
   * it.
   */
  onBreak(hear: () => unknown) {
    this.breaks.add(hear);
    return () => void this.breaks.delete(hear);
  }

  /** Runs the callbacks that `onBreak` has added. */
  reportRenderError() {
    for (const hear of this.breaks) hear();
  }

  close(result?: Result) {
    if (this.open) this.stack.remove(this, result);
  }

  /** Called by the navigator only. To close a layer, use `close()`. */
  finish(result: Result | undefined) {
    this.open = false;
    this.settle(result);
  }
}

/** The page and panel that were open before an `await`, to check later whether the user has left them. */
class Here {
  private readonly page: Layer | undefined;
  private readonly panel: Layer | undefined;

  constructor(private readonly stack: Navigator) {
    this.page = stack.topPage;
    this.panel = stack.layers.findLast(({ kind }) => kind !== 'loader');
  }

  /**
   * True if the user has left the page or panel. Callers then send no more requests, above all no payment.
   */
  get isLeft() {
    return this.page !== this.stack.topPage || this.panel?.open === false;
  }
}

export interface Routes {
  pages: readonly Page[];
  notFound: ComponentType;
  /** Component around each page, such as the menus of a web site. */
  around?: ComponentType<{ children: ReactNode }>;
  /** Name of the app, for the browser's tab. */
  title?: string;
  /** Prefix of the role's URLs in a browser, such as "/provider-app". */
  prefix?: string;
  /**
   * URL of the home page. It opens when the user goes back from the only open page. Without `home`, the app
   * closes.
   */
  home?: string;
}

const noRoutes: Routes = { pages: [], notFound: () => null };

/** Stack of all open pages, and of the dialogs, sheets and loaders above them. */
export class Navigator {
  @observableRef accessor layers: readonly Layer[] = [];
  /** Closed dialogs and sheets whose closing animation is still running. */
  @observableRef accessor leaving: readonly Layer[] = [];
  /** The visible page and its title, which screen readers announce. */
  @observableRef accessor named: { page: Layer | undefined; name: string } | undefined;
  private routes = noRoutes;

  get pages() {
    return this.layers.filter((layer) => layer.kind === 'page');
  }

  get topPage() {
    return this.pages.at(-1);
  }

  get title() {
    return this.routes.title ?? 'Morvane';
  }

  get prefix() {
    return this.routes.prefix ?? '';
  }

  /** URL of the visible page, empty if it has none. */
  get address() {
    return this.topPage?.address ?? '';
  }

  /**
   * The page and panel that are open now. Read this before an `await`, and its `isLeft` after it, to know
   * whether the user has left them.
   */
  get here() {
    return new Here(this);
  }

  get canGoBack() {
    return this.pages.length > 1;
  }

  /** Returns whether a URL of the browser belongs to one of this role's pages. */
  knows(address: string) {
    const { pages } = this.routes;
    return (
      address.startsWith(this.prefix) && matchPage(pages, address.slice(this.prefix.length)) !== undefined
    );
  }

  /** Starts a role's app: closes all pages and panels, and sets which pages can be opened. */
  @action enter(routes: Routes) {
    this.replaceLayers([]);
    this.leaving = [];
    this.routes = routes;
  }

  /** Loads the code of a page that is about to open. */
  prepare(address: string) {
    const match = matchPage(this.routes.pages, address);
    if (match) void fetchAhead(match.page.load);
  }

  /** Opens a page above the others. */
  to<Result = unknown>(address: string): Layer<Result> {
    const layer = this.pageLayer(address);
    this.layers = [...this.layers, layer];
    return layer as Layer<Result>;
  }

  /** Opens a page in place of the visible one. */
  @action replace(address: string) {
    const layer = this.pageLayer(address);
    const top = this.topPage;
    const kept = top ? this.layers.slice(0, this.layers.indexOf(top)) : [];
    this.replaceLayers([...kept, layer]);
    return layer;
  }

  /** Closes all pages and panels, and opens this page. */
  replaceAll(address: string) {
    return this.openStack([address])[0] as Layer;
  }

  /** Closes all pages and panels, and opens these pages, the last one on top. */
  @action openStack(addresses: readonly string[]) {
    // Closes the old pages first, because the guards of the new pages check which pages are open.
    this.replaceLayers([]);
    const layers = addresses.map((address) => this.pageLayer(address));
    for (const layer of layers) layer.isReopened = true;
    this.layers = layers;
    return layers;
  }

  /**
   * Changes the URL of an open page, for example when the user selects another tab, so that a reload opens
   * that tab.
   */
  @action setAddress(page: Layer, address: string) {
    page.address = address;
    this.layers = [...this.layers];
  }

  /**
   * Closes all pages and panels, and shows a component as the only page. Without an address, the browser's
   * URL stays.
   */
  @action show(view: ReactNode, settings: LayerSettings = {}) {
    const layer = new Layer(this, 'page', view, settings);
    this.replaceLayers([layer]);
    return layer;
  }

  dialog<Result = unknown>(view: ReactNode, options: PanelOptions) {
    return this.panel<Result>('dialog', view, options);
  }

  sheet<Result = unknown>(view: ReactNode, options: PanelOptions) {
    return this.panel<Result>('sheet', view, options);
  }

  /**
   * Covers the app with a spinner. Close it in a `finally`: the user can only close it if `dismissible` is
   * true.
   */
  loader(title = '', { dismissible = false } = {}) {
    return this.panel('loader', null, { title, dismissible });
  }

  /** Closes the visible page, unless it is the only one. */
  back(result?: unknown) {
    if (this.canGoBack) this.topPage?.close(result);
  }

  /** Closes a page on which the user has finished. If no other page is open, opens the URL `below`. */
  leave<Result>(page: Layer<Result>, below: string, result?: Result) {
    if (this.canGoBack) page.close(result);
    else if (page.open) this.replaceAll(below);
  }

  /** Handles a press on the back button. Returns false if the press should close the app. */
  pressBack(): boolean {
    const top = this.layers.at(-1);
    if (!top) return false;
    const answer = top.pressBack();
    if (answer) return answer !== 'leave';
    if (top.kind === 'page' && !this.canGoBack) return this.goHome(top);
    if (top.kind === 'page' || top.options?.dismissible !== false) top.close();
    return true;
  }

  /** Removes a dialog or sheet, or a page with its dialogs and sheets. Only `Layer.close()` calls this. */
  @action remove<Result>(layer: Layer<Result>, result: Result | undefined) {
    const from = this.layers.indexOf(layer as Layer);
    if (from < 0) return;
    let to = from + 1;
    if (layer.kind === 'page') while (this.layers[to] && this.layers[to]?.kind !== 'page') to++;
    const removed = this.layers.slice(from, to);
    layer.finish(result);
    this.letGo(removed);
    const rest = [...this.layers.slice(0, from), ...this.layers.slice(to)];
    // Opens the home page if the only page was closed.
    const { home } = this.routes;
    this.layers = rest.length === 0 && home ? [this.pageLayer(home)] : rest;
  }

  /** Closes pages that the server's new configuration no longer allows. */
  recheck() {
    for (const layer of this.pages) {
      const { address = '' } = layer;
      const page = matchPage(this.routes.pages, address)?.page;
      if (page?.configured && page.guard?.(address)) layer.close();
    }
  }

  /**
   * Resets a page that is no longer drawn. When the user comes back to it, it starts from its URL, as after a
   * reload.
   */
  renew(page: Layer) {
    const match = matchPage(this.routes.pages, page.address ?? '');
    if (match) page.view = this.viewOf(match);
    page.isReopened = true;
  }

  exitEnded(layer: Layer) {
    this.leaving = this.leaving.filter((other) => other !== layer);
  }

  /**
   * Opens the home page instead of leaving the app. Returns false if the home page is already open, or in
   * wide windows, where the back button works as on any web site.
   */
  private goHome({ address }: Layer) {
    const { home } = this.routes;
    if (!home || !address || layout.isDesktop) return false;
    const layer = this.pageLayer(home);
    if (pathOf(layer.address) === pathOf(address)) return false;
    this.replaceLayers([layer]);
    return true;
  }

  private panel<Result>(kind: LayerKind, view: ReactNode, options: PanelOptions) {
    const layer = new Layer<Result>(this, kind, view, { options });
    this.layers = [...this.layers, layer as Layer];
    return layer;
  }

  private replaceLayers(next: readonly Layer[]) {
    const removed = this.layers.filter((layer) => !next.includes(layer));
    this.letGo(removed);
    this.layers = next;
  }

  private letGo(removed: readonly Layer[]) {
    for (const layer of removed) if (layer.open) layer.finish(undefined);
    const moving = removed.filter((layer) => layer.drawn && layer.kind !== 'page');
    if (moving.length > 0) this.leaving = [...this.leaving, ...moving];
  }

  private pageLayer(wanted: string) {
    let address = wanted;
    for (let hops = 0; hops < 10; hops++) {
      const match = matchPage(this.routes.pages, address);
      const elsewhere = match?.page.guard?.(address);
      if (!elsewhere) {
        return new Layer(this, 'page', this.viewOf(match), { address });
      }
      address = elsewhere;
    }
    throw new Error(`The guards of ${pathOf(wanted)} send each other in a circle`);
  }

  private viewOf(match: ReturnType<typeof matchPage>) {
    const { notFound: NotFound, around: Around } = this.routes;
    const view = match ? (
      <Fetched load={match.page.load as FetchView<object>} values={match.values} />
    ) : (
      <NotFound />
    );
    return Around && !match?.page.alone ? <Around>{view}</Around> : view;
  }
}

const pathOf = (address = '') => address.replace(/[?#].*/, '');

export let navigator: Navigator;
atStart(() => {
  navigator = new Navigator();
});
