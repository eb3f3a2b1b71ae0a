/*
 * Shows providers as a list or on a map, with the number found and the two tabs above them and a
 * filter button among the screen's actions. One NearbyProviderController is kept for as long as
 * the screen is mounted and feeds both tabs, so a filter applied in the panel changes the list,
 * the map and the count together. The chosen tab is local state that starts from `tabIndex` and is
 * written back to the address when the customer switches.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { FilterButton } from '#/customer/feature/filter/filter-button';
import { pages } from '#/customer/pages';
import { NoDataScreen } from '#/shared/images/no-data';
import { useFresh } from '#/shared/news/use-fresh';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { Screen } from '#/ui/screen';
import { FailedView, LoadingView } from '#/ui/status/status-views';
import { Tabs } from '#/ui/tabs/tabs';
import { t } from '#/ui/texts';

import { NearByProviderMapView } from './near-by-provider-map-view';
import { NearbyProviderController } from './nearby-provider-controller';
import { ProviderFilterView } from './provider-filter-view';
import { ProviderView, withItems } from './provider-view';

interface NearbyProps {
  /** 0 for the list, 1 for the map. */
  tabIndex?: number;
}

export default observer(function NearByProviderScreen({ tabIndex = 0 }: NearbyProps) {
  const layer = useLayer();
  const [nearby] = useState(() => new NearbyProviderController());
  // A value other than 1, such as 2, opens the list, so `tab` starts as 0 or 1.
  const [tab, setTab] = useState(tabIndex === 1 ? 1 : 0);
  useFresh(() => nearby.getProviderList(), ['review']);
  const { providerList, ordered, filter, isFilteredApplied } = nearby;
  const empty = isFilteredApplied ? 'no_provider_found_to_your_related_filter' : 'no_provider_found';

  const choose = (next: number) => {
    setTab(next);
    // `tabIndex` is read on the first render alone, so the state and the address are set
    // separately here. Without this line the address would still name the former tab.
    navigator.setAddress(layer, pages.nearbyProviders({ tabIndex: next }));
  };
  const head = (
    <div className="flex flex-wrap items-center justify-between gap-3 pb-3">
      <p role="status" className="text-hint min-w-[7rem] flex-1">
        {providerList.items && providerList.total > 0 && t('providers_found', { count: providerList.total })}
      </p>
      <Tabs
        label={t('nearby_provider')}
        look="pill"
        className="shrink-0"
        tabs={[
          { value: 0, label: t('list_view') },
          { value: 1, label: t('map_view') },
        ]}
        value={tab}
        onChange={choose}
      />
    </div>
  );
  // Looks at the providers before the failure, so providers already held stay on the map even if
  // `failed` is set. An empty array is truthy and gets the empty text; undefined goes on to the
  // failure or loading view.
  const onMap = () => {
    if (ordered?.length) return <NearByProviderMapView nearby={nearby} providers={ordered} />;
    if (ordered) return <NoDataScreen type="provider" text={empty} />;
    if (providerList.failed)
      return <FailedView reason={providerList.reason} retry={() => providerList.retry()} />;
    return <LoadingView />;
  };
  return (
    <Screen
      title={t('nearby_provider')}
      cards
      subject={filter}
      actions={
        <FilterButton
          count={nearby.countChoices()}
          panel={
            <ProviderFilterView
              list={nearby}
              sortByList={['default', 'asc', 'desc', 'popular']}
              withAvailability
            />
          }
        />
      }
    >
      {head}
      {tab === 0 ? <ProviderView list={withItems(providerList, ordered)} empty={empty} /> : onMap()}
    </Screen>
  );
});
