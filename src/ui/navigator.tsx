import { action, observable, observableRef } from 'mobx';
import type { ComponentType, ReactNode } from 'react';

import { atStart } from '#/platform/process';

import { Fetched, fetchAhead, type FetchView } from './fetched';
import { matchPage, type Page } from './page';
import { layout } from './width';

export type LayerKind = 'page' | 'dialog' | 'sheet' | 'loader';

export interface PanelOptions {
  /** Read out by screen readers, and shown above the content unless `hideTitle` is set. */
  title: string;
  hideTitle?: boolean;
  /** The id of what explains it, for screen readers. */
  describedBy?: string | undefined;
  /** It opens by itself, over whatever the user is about to tap. */
  unasked?: boolean;
  /** Whether a tap beside it, Escape and a back press close it. */
  dismissible?: boolean;
  /** Whether an "×" stands beside the title; a question has its "no". */
  cross?: boolean;
  /** Widest width in pixels. */
  width?: number;
  /** A sheet may come from a side of the window. */
  from?: 'bottom' | 'start' | 'end';
  /** Stands above the title, which then is in the middle. */
  icon?: ReactNode;
  /** The address of a drawing in its place. */
  picture?: string | undefined;
  /** Opens a dialog next to this element, as menus do. */
  beside?: Element | undefined;
  /** Keeps a dialog at the top of the window, where a list below its field stays clear of the keyboard. */
  atTop?: boolean;
}

export interface LayerSettings {
  address?: string | undefined;
  options?: PanelOptions;
  onBackPress?: BackPress | undefined;
}

/** True when the press was dealt with, "leave" when the app shall close. At false the next one is asked; then the page closes. */
export type BackPress = () => boolean | 'leave';

let lastId = 0;

/** Something that lies on the stack. `result` holds what it was closed with, or nothing when something else closed it. */
export class Layer<Result = unknown> {
  readonly id = ++lastId;
  readonly since = performance.now();
  @observable accessor open = true;
  address: string | undefined;
  readonly options: PanelOptions | undefined;
  readonly result: Promise<Result | undefined>;
  /** Set by the view once it has been on the screen, so that it is closed with its movement. */
  drawn = false;
  /** The user comes back to it, by a reload mostly, and hasn't just asked for it. */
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

  /** Asks this at each step back, until the function that it returns is called. Of several the deepest comes first. */
  onBack(press: BackPress, depth = 0) {
    const added = { press, depth };
    this.backPresses = [...this.backPresses, added].toSorted((a, b) => b.depth - a.depth);
    return () => {
      this.backPresses = this.backPresses.filter((other) => other !== added);
    };
  }

  /** What its views say to a step back. */
  pressBack() {
    for (const { press } of this.backPresses) {
      const answer = press();
      if (answer) return answer;
    }
    return false;
  }

  /** Hears when its view couldn't be drawn, until the function that it returns is called. */
  onBreak(hear: () => unknown) {
    this.breaks.add(hear);
    return () => void this.breaks.delete(hear);
  }

  /** For the boundary around its view. */
  reportRenderError() {
    for (const hear of this.breaks) hear();
  }

  close(result?: Result) {
    if (this.open) this.stack.remove(this, result);
  }

  /** For the navigator alone. */
  finish(result: Result | undefined) {
    this.open = false;
    this.settle(result);
  }
}

/** The place where the user asked for something that takes a while. */
class Here {
  private readonly page: Layer | undefined;
  private readonly panel: Layer | undefined;

  constructor(private readonly stack: Navigator) {
    this.page = stack.topPage;
    this.panel = stack.layers.findLast(({ kind }) => kind !== 'loader');
  }

  /** Then nothing more is sent in his name either, above all no payment. */
  get isLeft() {
    return this.page !== this.stack.topPage || this.panel?.open === false;
  }
}

export interface Routes {
  pages: readonly Page[];
  notFound: ComponentType;
  /** What the app draws around each of its pages, such as the menus of a web site. */
  around?: ComponentType<{ children: ReactNode }>;
  /** The app's name, for the browser's tab. */
  title?: string;
  /** What the role's addresses begin with in a browser. */
  prefix?: string;
  /** Where a page leads back to that was opened alone, such as by a link; without it the app is left. */
  home?: string;
}

const noRoutes: Routes = { pages: [], notFound: () => null };

/** The stack of all that is open: pages, and the dialogs, sheets and loaders above them. */
export class Navigator {
  @observableRef accessor layers: readonly Layer[] = [];
  /** Closed dialogs and sheets that are still moving out. */
  @observableRef accessor leaving: readonly Layer[] = [];
  /** What the page that shows calls itself. */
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

  /** The address of the page that shows; empty on a page without one. */
  get address() {
    return this.topPage?.address ?? '';
  }

  /**
   * Where the user is. Taken before a wait, it tells afterwards whether he has left: for another page, or the panel in
   * which he asked.
   */
  get here() {
    return new Here(this);
  }

  get canGoBack() {
    return this.pages.length > 1;
  }

  /** Whether an address of the browser is one of this role's pages. */
  knows(address: string) {
    const { pages } = this.routes;
    return (
      address.startsWith(this.prefix) && matchPage(pages, address.slice(this.prefix.length)) !== undefined
    );
  }

  /** Starts an empty stack with a role's pages. */
  @action enter(routes: Routes) {
    this.replaceLayers([]);
    this.leaving = [];
    this.routes = routes;
  }

  /** Has the code of a page here by the time that it opens. */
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

  /** Opens a page in place of the one that shows. */
  @action replace(address: string) {
    const layer = this.pageLayer(address);
    const top = this.topPage;
    const kept = top ? this.layers.slice(0, this.layers.indexOf(top)) : [];
    this.replaceLayers([...kept, layer]);
    return layer;
  }

  /** Opens a page in place of everything. */
  replaceAll(address: string) {
    return this.openStack([address])[0] as Layer;
  }

  /** Opens these pages, the last one on top, in place of everything. */
  @action openStack(addresses: readonly string[]) {
    // Guards ask what lies below.
    this.replaceLayers([]);
    const layers = addresses.map((address) => this.pageLayer(address));
    for (const layer of layers) layer.isReopened = true;
    this.layers = layers;
    return layers;
  }

  /** Says that a page shows another part of itself now; a reload comes back to that part. */
  @action setAddress(page: Layer, address: string) {
    page.address = address;
    this.layers = [...this.layers];
  }

  /** Shows a view as the only page. Without an address the browser keeps the one it has. */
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

  /** Covers the app while something runs that must not be disturbed, unless it is dismissible; close it in a `finally`. */
  loader(title = '', { dismissible = false } = {}) {
    return this.panel('loader', null, { title, dismissible });
  }

  /** Closes the page that shows; the first page stays. */
  back(result?: unknown) {
    if (this.canGoBack) this.topPage?.close(result);
  }

  /** Closes a page that is done with. Where it was opened alone, by a link, `below` opens, as home would be too far. */
  leave<Result>(page: Layer<Result>, below: string, result?: Result) {
    if (this.canGoBack) page.close(result);
    else if (page.open) this.replaceAll(below);
  }

  /**
   * The user's step back, whatever it was made with. False means that nothing is left to close: leave the app.
   */
  pressBack(): boolean {
    const top = this.layers.at(-1);
    if (!top) return false;
    const answer = top.pressBack();
    if (answer) return answer !== 'leave';
    if (top.kind === 'page' && !this.canGoBack) return this.goHome(top);
    if (top.kind === 'page' || top.options?.dismissible !== false) top.close();
    return true;
  }

  /** For `Layer.close`: a page goes with all that lies over it, up to the next page. */
  @action remove<Result>(layer: Layer<Result>, result: Result | undefined) {
    const from = this.layers.indexOf(layer as Layer);
    if (from < 0) return;
    let to = from + 1;
    if (layer.kind === 'page') while (this.layers[to] && this.layers[to]?.kind !== 'page') to++;
    const removed = this.layers.slice(from, to);
    layer.finish(result);
    this.letGo(removed);
    const rest = [...this.layers.slice(0, from), ...this.layers.slice(to)];
    // Who is through with a page that was opened alone goes home: nothing lies below it.
    const { home } = this.routes;
    this.layers = rest.length === 0 && home ? [this.pageLayer(home)] : rest;
  }

  /** Closes pages that the business's newest settings don't allow any more. */
  recheck() {
    for (const layer of this.pages) {
      const { address = '' } = layer;
      const page = matchPage(this.routes.pages, address)?.page;
      if (page?.configured && page.guard?.(address)) layer.close();
    }
  }

  /** Has a page that isn't drawn any more begin with its address when it shows again, as after a reload. */
  renew(page: Layer) {
    const match = matchPage(this.routes.pages, page.address ?? '');
    if (match) page.view = this.viewOf(match);
    page.isReopened = true;
  }

  exitEnded(layer: Layer) {
    this.leaving = this.leaving.filter((other) => other !== layer);
  }

  /** False on the home page itself. On a wide window the browser's back button leads where it always does. */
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
