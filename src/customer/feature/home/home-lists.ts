import { when } from 'mobx';

import { configuration } from '#/customer/api/configuration';
import { AdvertisementController } from '#/customer/feature/advertisement/advertisement-controller';
import { BannerController } from '#/customer/feature/banner/banner-controller';
import { ServiceBookingController } from '#/customer/feature/booking/service-booking-controller';
import { CampaignController } from '#/customer/feature/campaign/campaign-controller';
import { CategoryController } from '#/customer/feature/category/category-controller';
import { NearbyProviderController } from '#/customer/feature/provider/nearby-provider-controller';
import { ProviderBookingController } from '#/customer/feature/provider/provider-booking-controller';
import { ServiceController } from '#/customer/feature/service/service-controller';
import { savedAddress } from '#/shared/address/saved-address';
import { morvaneSession } from '#/shared/session/session';
import { find } from '#/ui/registry';
import { layout } from '#/ui/width';

/** What a `Load` and a `PagedList` have in common. */
export interface List<Row = unknown> {
  readonly value?: readonly Row[] | undefined;
  readonly items?: readonly Row[] | undefined;
  readonly loading: boolean;
  readonly failed: boolean;
  readonly reason: string | undefined;
}

/** A list that home shows, and how to ask for it. */
interface Shown {
  list: List;
  ask: () => Promise<unknown>;
  /** Asked for each time that home shows: it changes with what the customer does. */
  changes?: boolean;
}

const isHere = ({ value, items }: List) => (value ?? items) !== undefined;
const hasFailed = (list: List) => list.failed && !isHere(list);

const banners = (): Shown => {
  const controller = find(BannerController);
  return { list: controller.bannerList, ask: () => controller.getBannerList() };
};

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

/** What lies below, in the order in which the customer gets there. */
function laterLists(): Shown[] {
  const services = find(ServiceController);
  const providers = find(ProviderBookingController);
  const nearby = find(NearbyProviderController);
  const bookings = find(ServiceBookingController);
  const advertisements = find(AdvertisementController);
  const campaigns = find(CampaignController);
  const { isLoggedIn } = morvaneSession;
  const { directProviderBooking, isRebookingFeatureEnabled } = configuration();
  const lists: (Shown | false | undefined)[] = [
    directProviderBooking && { list: providers.providerList, ask: () => providers.getProviderList() },
    { list: services.offerList, ask: () => services.getOffersList(), changes: true },
    isLoggedIn && {
      list: services.recentlyViewedServiceList,
      ask: () => services.getRecentlyViewedServiceList(),
    },
    isLoggedIn &&
      isRebookingFeatureEnabled && {
        list: bookings.rebookingList,
        ask: () => bookings.getRebookingList(),
        changes: true,
      },
    { list: advertisements.advertisementList, ask: () => advertisements.getAdvertisementList() },
    { list: campaigns.campaignList, ask: () => campaigns.getCampaignList() },
    { list: services.recommendedServiceList, ask: () => services.getRecommendedServiceList() },
    { list: services.trendingServiceList, ask: () => services.getTrendingServiceList() },
    { list: services.featheredCategoryList, ask: () => services.getFeatherCategoryList() },
    { list: services.allServiceList, ask: () => services.getAllServiceList() },
    directProviderBooking &&
      layout.isDesktop && { list: nearby.providerList, ask: () => nearby.getProviderList() },
    { list: services.recommendedSearchList, ask: () => services.getRecommendedSearchList() },
  ];
  return lists.filter((list) => !!list);
}

const allLists = () => [...firstLists(), ...laterLists()];

/** Below the first screen nothing loads before that screen stands, or has taken too long. */
const patience = 2000;

/** What home loads. In an area without services that is no more than the banners. */
export const homeLists = {
  /** Loads what isn't here yet, and with `reload` all of it. */
  async load({ reload = false } = {}) {
    const isWanted = ({ list, changes }: Shown) => reload || ((changes || !isHere(list)) && !list.loading);
    const ask = (lists: readonly Shown[]) => Promise.all(lists.filter(isWanted).map(({ ask }) => ask()));
    if (savedAddress.read()?.availableServiceCount === 0) return ask([banners()]);
    const first = firstLists();
    const asked = ask(first);
    const isSettled = ({ list }: Shown) => isHere(list) || list.failed;
    await when(() => first.every(isSettled), { timeout: patience }).catch(() => {});
    return Promise.all([asked, ask(laterLists())]);
  },

  /** The lists that couldn't be had. Their sections take no space; one note stands for all of them. */
  get failed() {
    return allLists().filter(({ list }) => hasFailed(list));
  },

  retry(this: void) {
    for (const { ask } of homeLists.failed) void ask();
  },

  get isEmpty() {
    return !allLists().some(({ list }) => isHere(list));
  },
};
