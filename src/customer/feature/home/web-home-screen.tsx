/*
 * Lays out the home page in columns: the offers on top, then the rows of sections, or the notice
 * that there is no service if `isServed` is false. `Rows` tells `webRows` which features are on
 * and which lists are empty, and draws the rows it gets back. `Section` looks up each name in
 * `sections`, whose functions find their controllers while they render. The components are
 * observers, so the layout follows the lists as they load, empty or fail.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { configuration } from '#/customer/api/configuration';
import { AdvertisementController } from '#/customer/feature/advertisement/advertisement-controller';
import { HighlightProviderWidget } from '#/customer/feature/advertisement/highlight-provider-widget';
import { BannerController } from '#/customer/feature/banner/banner-controller';
import { HomeEasyBookingWidget } from '#/customer/feature/booking/easy-booking-widget';
import { CampaignController } from '#/customer/feature/campaign/campaign-controller';
import { CategoryView } from '#/customer/feature/category/category-view';
import { PostPrompt } from '#/customer/feature/post/post-prompt';
import { ExploreProviderCard } from '#/customer/feature/provider/explore-provider-card';
import { NearbyProviderController } from '#/customer/feature/provider/nearby-provider-controller';
import { ProviderBand } from '#/customer/feature/provider/provider-band';
import { ProviderBookingController } from '#/customer/feature/provider/provider-booking-controller';
import { ServiceController } from '#/customer/feature/service/service-controller';
import { ServiceNotAvailableScreen } from '#/customer/feature/service/service-not-available-screen';
import { ServiceViewVertical } from '#/customer/feature/service/service-view-vertical';
import { pages } from '#/customer/pages';
import { morvaneSession } from '#/shared/session/session';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';
import { TitleWidget } from '#/ui/title-widget';

import { FeatheredCategoryView } from './feathered-category-view';
import { HomeCreatePostView } from './home-create-post-view';
import { HomeLists, type List } from './home-lists';
import { useBelow } from './use-below';
import { WebBanners } from './web-banners';
import { type WebSection, webRows } from './web-rows';
import { RecommendedServiceView, WebServiceGrid } from './web-services';

/** Home page on wide windows, in columns. */
export default observer(function WebHomeScreen({ isServed }: { isServed: boolean }) {
  const banners = find(BannerController);
  return (
    <div className="-mx-4 pb-12">
      <WebBanners
        atOnce
        label={t('offers')}
        list={banners.bannerList}
        height="h-55"
        pictureOf={({ bannerImageFullPath: src, bannerTitle: alt }) => ({ src, alt })}
        onOpen={(banner) => banners.navigateFromBanner(banner)}
      />
      {isServed ? (
        <Rows />
      ) : (
        <div className="flex min-h-[60vh]">
          <ServiceNotAvailableScreen />
        </div>
      )}
    </div>
  );
});

/**
 * A component of its own, so that `useBelow` runs only while the rows are shown, not beside the
 * notice that there is no service.
 */
const Rows = observer(function Rows() {
  useBelow();
  const { directProviderBooking, biddingStatus, isRebookingFeatureEnabled } = configuration();
  const services = find(ServiceController);
  // Only lists that can change the layout of a shared row are needed here. Those of single rows,
  // such as `trending`, widen no neighbour when they are empty. `explore` has no entry because
  // `webRows` ties it to `providers`.
  const lists: Partial<Record<WebSection, List>> = {
    advertisements: find(AdvertisementController).advertisementList,
    popular: services.popularServiceList,
    nearby: find(NearbyProviderController).providerList,
    providers: find(ProviderBookingController).providerList,
  };
  // Hide all failed lists but the first, whose section shows the message about all of them.
  const failed = find(HomeLists)
    .failed.slice(1)
    .map(({ list }) => list);
  // A list counts as empty if its length is known to be 0, or if it failed after another one.
  // While `items` and `value` are both undefined the length is undefined, not 0, so the section
  // keeps its place. If `popular` and then `nearby` are in `failed`, `slice(1)` leaves `nearby`:
  // that section goes and `popular` stays. Lists are compared by identity, so these must be the
  // same objects that `HomeLists` holds.
  const isEmpty = (list: List | undefined) =>
    list && ((list.items ?? list.value)?.length === 0 || failed.includes(list));
  const names = Object.keys(lists) as WebSection[];
  const rows = webRows({
    directBooking: directProviderBooking,
    bidding: biddingStatus,
    rebooking: isRebookingFeatureEnabled,
    empty: new Set(names.filter((name) => isEmpty(lists[name]))),
  });
  // No section is in two rows and `webRows` returns no empty row, so the first name is there and
  // unique as a key. If `nearby` goes, its row's key becomes `explore` and React mounts that row
  // anew.
  return rows.map((row) => (
    <div key={row[0]} className="flex *:min-w-0">
      {row.map((section) => (
        <Section key={section} name={section} isAlone={row.length === 1} />
      ))}
    </div>
  ));
});

/**
 * The functions in `sections` are called, not rendered as components, so what they read is tracked
 * by this observer. A change to `trendingServiceList`, for example, renders this section again
 * without rendering `Rows`.
 */
const Section = observer(function Section({ name, isAlone }: { name: WebSection; isAlone: boolean }) {
  return sections[name](isAlone);
});

/**
 * Classes of a card that is 375px wide beside a neighbour and fills the row when alone. The
 * padding on the side facing the neighbour goes: `post` comes first and loses its end padding,
 * `explore` comes last and loses its start padding.
 */
const card = 'w-[375px] shrink-0 not-first:ps-0 not-last:pe-0 only:w-full';

/**
 * The `Record` type demands an entry for each `WebSection`, so a new name doesn't compile until it
 * can be drawn.
 */
const sections: Record<WebSection, (isAlone: boolean) => ReactNode> = {
  categories: () => <CategoryView />,
  advertisements: () => <HighlightProviderWidget className="ms-4 mt-7 w-full only:me-4" />,
  // Alone in its row the grid has 5 columns and shows up to 5 × 2 = 10 services. Beside the
  // advertisements it has 3 columns and shows up to 6.
  popular: (isAlone) => (
    <WebServiceGrid
      atOnce
      title={t('popular_services')}
      list={find(ServiceController).popularServiceList}
      seeAll={{ to: pages.search({ fromPage: 'popular' }), from: 8 }}
      columns={isAlone ? 5 : 3}
      rows={2}
    />
  ),
  nearby: () => {
    const { providerList, ordered } = find(NearbyProviderController);
    return (
      <ProviderBand
        title={t('providers_near_you')}
        list={providerList}
        ordered={ordered}
        seeAll={pages.nearbyProviders({ tabIndex: 0 })}
      />
    );
  },
  explore: () => <ExploreProviderCard className={card} />,
  rebooking: () => <HomeEasyBookingWidget />,
  campaigns: () => {
    const campaigns = find(CampaignController);
    return (
      <WebBanners
        label={t('campaigns')}
        list={campaigns.campaignList}
        height="h-62.5"
        pictureOf={({ coverImageFullPath: src, campaignName: alt }) => ({ src, alt })}
        onOpen={(campaign) => void campaigns.navigateFromCampaign(campaign)}
      />
    );
  },
  recommended: () => <RecommendedServiceView />,
  post: () => <HomeCreatePostView className={card} />,
  providers: () => (
    <ProviderBand
      title={t('recommended_experts_for_you')}
      list={find(ProviderBookingController).providerList}
      seeAll={pages.providers({})}
    />
  ),
  trending: () => (
    <WebServiceGrid
      title={t('trending_services')}
      list={find(ServiceController).trendingServiceList}
      seeAll={{ to: pages.search({ fromPage: 'trending' }), from: 6 }}
    />
  ),
  // For guests the value is false, which React draws as nothing. `webRows` knows nothing of the
  // session, so the check has to be here.
  recent: () =>
    morvaneSession.isLoggedIn && (
      <WebServiceGrid
        title={t('recently_view_services')}
        list={find(ServiceController).recentlyViewedServiceList}
        seeAll={{ to: pages.services({ fromPage: 'recently_view_services' }), from: 8 }}
      />
    ),
  featured: () => <FeatheredCategoryView />,
  // The title is there while the length is still undefined, and goes only when the list is known
  // to be empty.
  all: () => {
    const { allServiceList } = find(ServiceController);
    return (
      <section className="mt-7 w-full px-4">
        {allServiceList.items?.length !== 0 && <TitleWidget className="mb-2">{t('all_service')}</TitleWidget>}
        <ServiceViewVertical list={allServiceList} />
        <PostPrompt list={allServiceList} />
      </section>
    );
  },
};
