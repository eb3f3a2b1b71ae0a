/*
 * Lists the services of one sub-category, lets the provider search in them, and starts or stops
 * offering the whole sub-category. `ServicesOfSubCategory` holds the loaded lists and the search,
 * and belongs to this page. The button asks through `askToCease` or `askToOffer`, and news of an
 * `offer` for this sub-category then loads the page again. After unsubscribing, the page may close
 * itself, depending on where it was opened from.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { PvBusinessSubscriptionController } from '#/provider/feature/subscription/pv-business-subscription-controller';
import { pages } from '#/provider/pages';
import { Loaded } from '#/shared/api/loaded';
import { NoDataScreen } from '#/shared/images/no-data';
import { useFresh } from '#/shared/news/use-fresh';
import type { Service } from '#/shared/service/service-model';
import { VerticalShimmer } from '#/shared/service/service-shimmer';
import { ServiceTile } from '#/shared/service/service-tile';
import { Button } from '#/ui/button';
import { SearchField } from '#/ui/fields/search-field';
import { useLayer } from '#/ui/layer';
import { LongList } from '#/ui/lists/long-list';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { Skeletons } from '#/ui/status/skeleton';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';
import { word } from '#/ui/words';

import { askToCease, askToOffer } from './ask-to-offer';
import { ServicesOfSubCategory } from './services-of-sub-category';

interface ServicesScreenProps {
  /** Id of the sub-category. */
  id: string;
  /**
   * The sub-category is looked up in the list of this category. With an id that doesn't match,
   * `subCategory` becomes `null` and the page has no button.
   */
  categoryId: string;
  /** Name for the title, until the sub-category is loaded. */
  name?: string;
  /** "category" if the page was opened from the catalogue. */
  fromPage?: string;
}

/** The services of a sub-category, with a button to start or stop offering them. */
export default observer(function ServicesScreen({
  id,
  categoryId,
  name: known,
  fromPage,
}: ServicesScreenProps) {
  const layer = useLayer();
  // Made once, on the first render, so that the typed text and the results outlast later renders.
  const [services] = useState(() => new ServicesOfSubCategory({ subCategoryId: id, categoryId }));
  // Loads again on news of an offer, but the last function lets only news of this sub-category
  // through. This also updates the button after a change made on this page.
  useFresh(
    () => services.load(),
    ['offer'],
    ({ subCategoryId }) => subCategoryId === id,
  );

  // `isSearching` follows the text that was searched for, not the one being typed. Until a search
  // starts, the full list and the button stay.
  const { subCategory, serviceList, isSearching } = services;
  // The value is undefined while loading and `null` when the sub-category is gone; in both cases
  // the title falls back to the name passed in. `isSubscribed` is then false, but no button shows
  // that could act on it.
  const { name = known, isSubscribed = false } = subCategory.value ?? {};
  // Example: opened with `fromPage` "subscription_details", the page closes after unsubscribing,
  // as its card has left the list behind it. Opened from "category" it stays, and so it does after
  // subscribing or when there is no page to go back to.
  const press = async () => {
    // A false result ends the press here, before the provider is asked anything.
    if (!find(PvBusinessSubscriptionController).openTrialEndBottomSheet()) return;
    const offer = { subCategoryId: id, categoryId, name };
    const isChanged = await (isSubscribed ? askToCease(offer) : askToOffer(offer));
    // `isSubscribed` is the state before the change, so the provider has just unsubscribed.
    if (isChanged && isSubscribed && fromPage !== 'category' && navigator.canGoBack) layer.close();
  };
  // The button needs the loaded services and sub-category, and gives way during a search. If only
  // the sub-category failed, an offer to retry takes its place. Of the two nested `Loaded`, the
  // outer one waits for the full list and the inner one for what is shown, so the search field
  // stays in place while results load.
  return (
    <Screen
      cards
      title={name ?? t('services')}
      onRefresh={() => services.load()}
      adds={
        serviceList.value &&
        !isSearching &&
        (subCategory.value ? (
          <Button wide onClick={press} className={isSubscribed ? 'bg-secondary! text-black!' : ''}>
            {t(isSubscribed ? 'unsubscribe_to_this_subcategory' : 'subscribe_to_this_subcategory')}
          </Button>
        ) : (
          subCategory.failed && <SomeNotLoaded retry={() => subCategory.retry()} />
        ))
      }
    >
      <Loaded load={serviceList} placeholder={<ServiceListShimmer />}>
        {(all) => (
          <>
            <SearchField
              value={services.typed}
              onChange={(text) => (services.typed = text)}
              onSearch={() => void services.search()}
              onClear={() => services.clearSearch()}
              placeholder={t('search_services')}
              className="tablet:max-w-120"
            />
            {isSearching || <p className="text-hint mt-4">{t('so_many_services', { count: all.length })}</p>}
            <div className="mt-3 flex flex-1 flex-col">
              <Loaded load={services.shown} placeholder={<ServiceListShimmer />}>
                {(list) => <ServiceListView services={list} isFound={isSearching} />}
              </Loaded>
            </div>
          </>
        )}
      </Loaded>
    </Screen>
  );
});

/** Error message that replaces the "subscribe" button if the sub-category couldn't be loaded. */
const SomeNotLoaded = ({ retry }: { retry: () => unknown }) => (
  <p role="alert" className="flex items-center justify-between gap-3">
    {t('some_not_loaded')}
    <Button small look="outlined" onClick={retry}>
      {word('try_again')}
    </Button>
  </p>
);

interface ServiceListProps {
  services: readonly Service[];
  /**
   * Whether the services are the result of a search, which decides the message for an empty list.
   */
  isFound: boolean;
}

const ServiceListView = observer(function ServiceListView({ services, isFound }: ServiceListProps) {
  if (services.length === 0) {
    return isFound ? (
      <NoDataScreen type="search" text={word('nothing_found')} />
    ) : (
      <NoDataScreen type="service" text="no_sub_category_found" />
    );
  }
  // Two columns on a phone and four elsewhere, the same as in the placeholder below.
  return (
    <LongList
      items={services}
      columns={layout.isPhone ? 2 : 4}
      keyOf={({ id = '' }) => id}
      row={(service) => <ServiceTile service={service} to={pages.service({ id: service.id ?? '' })} />}
    />
  );
});

/**
 * Eight tiles fill whole rows in both layouts: four rows of two, or two rows of four.
 */
const ServiceListShimmer = () => (
  <Skeletons count={8} className="tablet:grid-cols-4 grid grid-cols-2 gap-3">
    <VerticalShimmer />
  </Skeletons>
);
