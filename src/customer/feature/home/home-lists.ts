import { observable, observableRef, when } from 'mobx';

import { BannerController } from '#/customer/feature/banner/banner-controller';
import { CategoryController } from '#/customer/feature/category/category-controller';
import { ServiceController } from '#/customer/feature/service/service-controller';
import { savedAddress } from '#/shared/address/saved-address';
import { configured } from '#/shared/side/side';
import { find, register } from '#/ui/registry';

/** What a `Load` and a `PagedList` have in common. */
export interface List<Row = unknown> {
  readonly value?: readonly Row[] | undefined;
  readonly items?: readonly Row[] | undefined;
  readonly loading: boolean;
  readonly failed: boolean;
  readonly reason: string | undefined;
}

/** A list that home shows, and how to ask for it. */
export interface Shown {
  list: List;
  ask: () => Promise<unknown>;
  /** Asked for each time that home shows: it changes with what the customer does. */
  changes?: boolean;
}

const isHere = ({ value, items }: List) => (value ?? items) !== undefined;

const banners = (): Shown => {
  const controller = find(BannerController);
  return { list: controller.bannerList, ask: () => controller.getBannerList() };
};

/** As long as nobody knows how many there are, there are some. */
export const hasServices = () => savedAddress.read()?.availableServiceCount !== 0;

/** What stands on the first screen, and waits for nothing. */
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

/** Resolves once what is here now has been drawn. */
const drawn = () =>
  new Promise<void>((go) => {
    if ('requestAnimationFrame' in globalThis) requestAnimationFrame(() => setTimeout(go));
    else go();
  });

/** Below the first screen nothing loads before that screen stands, or has taken too long. */
const firstScreenTimeout = 2000;

/** What home loads. In an area without services that is no more than the banners. */
export class HomeLists {
  /** Whether the first screen stands, as far as it can. */
  @observable accessor isFirstDone = false;
  /** What lies below it; its code comes later too. */
  @observableRef private accessor below: () => Shown[] = () => [];

  private get all() {
    return [...firstLists(), ...this.below()];
  }

  /** The lists that couldn't be had. Their sections take no space; one note stands for all of them. */
  get failed() {
    return this.all.filter(({ list }) => list.failed && !isHere(list));
  }

  get isEmpty() {
    return !this.all.some(({ list }) => isHere(list));
  }

  /** Whether all of the first screen is here. */
  get isFirstHere() {
    return this.isFirstDone && firstLists().every(({ list }) => isHere(list));
  }

  /** Begins with the first screen, while the app itself is still on its way. */
  loadFirst(reload = false) {
    return load(hasServices() ? firstLists() : [banners()], reload);
  }

  /** Loads what isn't here yet, and with `reload` all of it. */
  async load({ reload = false } = {}) {
    const asked = this.loadFirst(reload);
    if (!hasServices()) return asked;
    const isSettled = ({ list }: Shown) => isHere(list) || list.failed;
    await when(() => firstLists().every(isSettled), { timeout: firstScreenTimeout }).catch(() => {});
    await drawn();
    this.isFirstDone = true;
    return Promise.all([asked, load(this.below(), reload)]);
  }

  /** Goes on with what lies below the first screen. */
  async goOn(below: () => Shown[]) {
    this.below = below;
    await when(() => this.isFirstDone);
    // Which lists there are is the business's choice.
    await configured();
    await load(below());
  }

  retry() {
    for (const { ask } of this.failed) void ask();
  }
}

register(HomeLists, { ofZone: true });
