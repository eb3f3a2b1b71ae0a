/*
 * Builds the table that tells HomeLists what to load below the first screen and how to request it.
 * HomeLists keeps the function itself and calls it again whenever it needs the lists, so login,
 * settings and window width are read afresh each time. Calling it requests nothing; requests start
 * when an ask function is called.
 */
import { configuration } from '#/customer/api/configuration';
import { AdvertisementController } from '#/customer/feature/advertisement/advertisement-controller';
import { ServiceBookingController } from '#/customer/feature/booking/service-booking-controller';
import { CampaignController } from '#/customer/feature/campaign/campaign-controller';
import { NearbyProviderController } from '#/customer/feature/provider/nearby-provider-controller';
import { ProviderBookingController } from '#/customer/feature/provider/provider-booking-controller';
import { ServiceController } from '#/customer/feature/service/service-controller';
import { morvaneSession } from '#/shared/session/session';
import { find } from '#/ui/registry';
import { layout } from '#/ui/width';

import type { Shown } from './home-lists';

/** Returns the lists in the lower sections of the home page, from top to bottom. */
export function listsBelow(): Shown[] {
  const services = find(ServiceController);
  const providers = find(ProviderBookingController);
  const nearby = find(NearbyProviderController);
  const bookings = find(ServiceBookingController);
  const advertisements = find(AdvertisementController);
  const campaigns = find(CampaignController);
  const { isLoggedIn } = morvaneSession;
  const { directProviderBooking, isRebookingFeatureEnabled } = configuration();
  // The order matters: the message about failed lists appears in the section of the first failed
  // entry. Conditions that don't hold leave false or undefined in the array. For example, a
  // customer who is logged out, with directProviderBooking off, gets 8 of the 12 entries.
  const lists: (Shown | false | undefined)[] = [
    directProviderBooking && { list: providers.providerList, ask: () => providers.getProviderList() },
    { list: services.offerList, ask: () => services.getOffersList(), changes: true },
    isLoggedIn && {
      list: services.recentlyViewedServiceList,
      // Without the changes mark, a list that is already here is requested again only on a reload.
      ask: () => services.getRecentlyViewedServiceList(),
    },
    isLoggedIn &&
      isRebookingFeatureEnabled && {
        list: bookings.rebookingList,
        // Marked as changing, so each load requests it again unless it is loading at that moment.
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
  // Drops the entries whose condition didn't hold, because HomeLists reads list and ask from each
  // one.
  return lists.filter((list) => !!list);
}
