import { observable, observableRef, when } from 'mobx';

import { BannerController } from '#/customer/feature/banner/banner-controller';
import { CategoryController } from '#/customer/feature/category/category-controller';
import { ServiceController } from '#/customer/feature/service/service-controller';
import { savedAddress } from '#/shared/address/saved-address';
import { waitForConfiguration } from '#/shared/side/side';
import { find, register } from '#/ui/registry';

/** Common fields of a `Load` and a `PagedList`. */
export interface List<Row = unknown> {
  readonly value?: readonly Row[] | undefined;
  readonly items?: readonly Row[] | undefined;
  readonly loading: boolean;
  readonly failed: boolean;
  readonly reason: string | undefined;
}

/** List on the home page, and the function that loads it. */
export interface Shown {
  list: List;
  ask: () => Promise<unknown>;
  /** Whether the list reloads each time the home page opens, because the customer's actions change it. */
  changes?: boolean;
}

const isHere = ({ value, items }: List) => (value ?? items) !== undefined;

const banners = (): Shown => {
  const controller = find(BannerController);
  return { list: controller.bannerList, ask: () => controller.getBannerList() };
};

/** Whether the customer's area has services; true while their number is unknown. */
export const hasServices = () => savedAddress.read()?.availableServiceCount !== 0;

/** Returns the lists at the top of the home page, which load immediately. */
function firstLists(): Shown[] {
  const categories = find(CategoryController);
  const services = find(ServiceController);
  return [
    { list: categories.categoryList, ask: () => categories.getCategoryList(true) },
    { list: services.popularServiceList, ask: () => services.getPopularServiceList() },
    banners(),
  ];
}

const load = (lists: readonly Shown[], reload = false) =>
  Promise.all(
    lists
      .filter(({ list, changes }) => reload || ((changes || !isHere(list)) && !list.loading))
      .map(({ ask }) => ask()),
  );

/** Resolves after the browser has drawn the current state. */
const drawn = () =>
  new Promise<void>((go) => {
    if ('requestAnimationFrame' in globalThis) requestAnimationFrame(() => setTimeout(go));
    else go();
  });

/** Longest time in ms that the lower lists of the home page wait for the lists at the top. */
const firstScreenTimeout = 2000;

/** Lists of the home page. In an area without services only the banners are loaded. */
export class HomeLists {
  /** Whether the lists at the top of the page have loaded or failed, or have taken too long. */
  @observable accessor isFirstDone = false;
  /** Returns the lists further down the page; none until their code has loaded. */
  @observableRef private accessor below: () => Shown[] = () => [];

  private get all() {
    return [...firstLists(), ...this.below()];
  }

  /** Lists that couldn't be loaded. Their sections are hidden, and a single message names the problem. */
  get failed() {
    return this.all.filter(({ list }) => list.failed && !isHere(list));
  }

  get isEmpty() {
    return !this.all.some(({ list }) => isHere(list));
  }

  /** Whether all lists at the top of the page have loaded. */
  get isFirstHere() {
    return this.isFirstDone && firstLists().every(({ list }) => isHere(list));
  }

  /** Loads the lists at the top of the page. When the app starts, this runs before the home page is drawn. */
  loadFirst(reload = false) {
    return load(hasServices() ? firstLists() : [banners()], reload);
  }

  /** Loads the lists that are missing. With `reload`, loads all of them. */
  async load({ reload = false } = {}) {
    const asked = this.loadFirst(reload);
    if (!hasServices()) return asked;
    const isSettled = ({ list }: Shown) => isHere(list) || list.failed;
    await when(() => firstLists().every(isSettled), { timeout: firstScreenTimeout }).catch(() => {});
    await drawn();
    this.isFirstDone = true;
    return Promise.all([asked, load(this.below(), reload)]);
  }

  /** Loads the lists further down the page, once those at the top are done. */
  async goOn(below: () => Shown[]) {
    this.below = below;
    await when(() => this.isFirstDone);
    // Wait for Morvane's settings, because they decide which lists there are.
    await waitForConfiguration();
    await load(below());
  }

  retry() {
    for (const { ask } of this.failed) void ask();
  }
}

register(HomeLists, { ofZone: true });
