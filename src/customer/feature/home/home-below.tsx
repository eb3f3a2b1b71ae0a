/*
 * Puts the lower sections of the home page in order and decides which of them appear. Four
 * carousels take their lists from the same `ServiceController`, while the other sections get no
 * list from here. It is the default export because `HomeFeed` loads it through a dynamic import.
 */
import { observer } from 'mobx-react-lite';

import { configuration } from '#/customer/api/configuration';
import { HighlightProviderWidget } from '#/customer/feature/advertisement/highlight-provider-widget';
import { BannerView } from '#/customer/feature/banner/banner-view';
import { HomeEasyBookingWidget } from '#/customer/feature/booking/easy-booking-widget';
import { CampaignView } from '#/customer/feature/campaign/campaign-view';
import { MvNearbyProvidersSection } from '#/customer/feature/provider/nearby-providers-section';
import { ServiceController } from '#/customer/feature/service/service-controller';
import { pages } from '#/customer/pages';
import { morvaneSession } from '#/shared/session/session';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { FeatheredCategoryView } from './feathered-category-view';
import { MvHowItWorks } from './how-it-works';
import { MvServiceCarousel } from './service-carousel';
import { AllServices } from './service-grid';
import { useBelow } from './use-below';

/**
 * Lower sections of the home page. Their code and data load later, so that they don't delay the sections at
 * the top.
 */
export default observer(function HomeBelow() {
  const services = find(ServiceController);
  // Both switches come from the server's configuration. A section that is switched off isn't
  // mounted at all, so its hooks don't run either.
  const { directProviderBooking, isRebookingFeatureEnabled } = configuration();
  // Runs only once this component is mounted, which `HomeFeed` holds back until the first lists
  // are done. Called higher up, it would compete with the sections at the top.
  useBelow();
  // Recently viewed services belong to an account, so guests don't get that carousel. The order
  // here is the order on the page; `seeAll` opens the search for recommended services, but the
  // service list for trending and recently viewed ones.
  return (
    <>
      {directProviderBooking && <MvNearbyProvidersSection />}
      <BannerView />
      <MvServiceCarousel title={t('offers')} list={services.offerList} seeAll={pages.offers({})} />
      {morvaneSession.isLoggedIn && (
        <MvServiceCarousel
          title={t('recently_view_services')}
          list={services.recentlyViewedServiceList}
          seeAll={pages.services({ fromPage: 'recently_view_services' })}
        />
      )}
      {isRebookingFeatureEnabled && <HomeEasyBookingWidget />}
      <HighlightProviderWidget className="mx-4 mt-7" />
      <CampaignView />
      <MvServiceCarousel
        title={t('recommended_for_you')}
        list={services.recommendedServiceList}
        seeAll={pages.search({ fromPage: 'recommended' })}
      />
      <MvServiceCarousel
        title={t('trending_services')}
        list={services.trendingServiceList}
        seeAll={pages.services({ fromPage: 'trending_services' })}
      />
      <FeatheredCategoryView />
      <MvHowItWorks />
      <AllServices />
    </>
  );
});
