/*
 * Lists the providers with a filter, a link to the map and, on narrow layouts, chips that can also
 * sort by distance. `ProviderBookingController` holds the list and the filter, which the chips and
 * the filter panel change. Sorting by distance is state of this screen alone and is applied to the
 * loaded items just before they are drawn.
 */
import { Map } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { FilterButton } from '#/customer/feature/filter/filter-button';
import { pages } from '#/customer/pages';
import { useFresh } from '#/shared/news/use-fresh';
import { PageLink } from '#/ui/page-link';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { nearestFirst } from './distance';
import { ProviderBookingController } from './provider-booking-controller';
import { MvProviderFilterChips } from './provider-filter-chips';
import { ProviderFilterView } from './provider-filter-view';
import { ProviderView, withItems } from './provider-view';

export default observer(function AllProviderView() {
  // The initializer runs once, so the loaded list and the chosen filter survive re-rendering and
  // end with the screen.
  const [providers] = useState(() => new ProviderBookingController());
  const [sortByNearest, setSortByNearest] = useState(false);
  useFresh(() => providers.getProviderList(), ['review']);
  const { providerList, filter } = providers;
  // `items` can be undefined, in which case nothing is sorted. `nearestFirst` returns a sorted
  // copy, so switching the sorting off brings back the list's own order.
  const { items } = providerList;
  return (
    <Screen
      title={t('provider_list')}
      cards
      subject={filter}
      onRefresh={() => providers.getProviderList()}
      actions={
        <>
          <PageLink
            to={pages.nearbyProviders({ tabIndex: 1 })}
            label={t('mv_provider_map')}
            className="icon-button text-brand size-11"
          >
            <Map size={22} />
          </PageLink>
          <FilterButton
            count={providers.countChoices()}
            panel={<ProviderFilterView list={providers} sortByList={['asc', 'desc']} />}
          />
        </>
      }
    >
      {!layout.isDesktop && (
        <MvProviderFilterChips list={providers} nearest={sortByNearest} onNearestChanged={setSortByNearest} />
      )}
      <ProviderView
        list={withItems(providerList, items && sortByNearest ? nearestFirst(items) : items)}
        empty={providers.isFilteredApplied ? 'no_provider_found_to_your_related_filter' : 'no_provider_found'}
      />
    </Screen>
  );
});
