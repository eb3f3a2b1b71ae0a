/*
 * Shows one search field above three tabs whose panels all follow the same query. Typed text
 * appears in the field at once, but becomes the query only after a pause, or directly when the
 * customer submits or clears it. A changed query that isn't empty starts a search for services,
 * while categories and providers are narrowed here from the lists that their controllers hold.
 * Without a query, the tabs show their unfiltered lists.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { CategoryController } from '#/customer/feature/category/category-controller';
import { categoryPage } from '#/customer/feature/category/home-category-grid';
import { hasServices } from '#/customer/feature/home/home-lists';
import { ProviderBookingController } from '#/customer/feature/provider/provider-booking-controller';
import { ProviderView, withItems } from '#/customer/feature/provider/provider-view';
import { ServiceController } from '#/customer/feature/service/service-controller';
import { ServiceNotAvailableScreen } from '#/customer/feature/service/service-not-available-screen';
import { ServiceViewVertical } from '#/customer/feature/service/service-view-vertical';
import { inOneLine } from '#/platform/plain-text';
import { Loaded } from '#/shared/api/loaded';
import { NoDataScreen } from '#/shared/images/no-data';
import { DebounceHelper } from '#/shared/time/debounce';
import { Button } from '#/ui/button';
import { SearchField } from '#/ui/fields/search-field';
import { isFoundIn } from '#/ui/fields/search-text';
import { Row, Rows, RowSkeletons } from '#/ui/lists/rows';
import { Picture } from '#/ui/pictures/picture';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { Tabs } from '#/ui/tabs/tabs';
import { t } from '#/ui/texts';

import { AllSearchController } from './all-search-controller';
import { SearchHistory } from './search-history';

/**
 * Each value is also the key of its panel and the text key of its label.
 */
const tabs = ['categories', 'services', 'providers'] as const;

/** Search tab with one field for categories, services and providers. */
export default observer(function SearchTabScreen() {
  const [tab, setTab] = useState<(typeof tabs)[number]>('categories');
  const [text, setText] = useState('');
  // The trimmed text that the panels follow; it lags behind the field while the customer types.
  const [query, setQuery] = useState('');
  // Created once in the state initializer, so that every render shares one timer and can cancel
  // what an earlier render started.
  const [pause] = useState(() => new DebounceHelper(400));
  const [search] = useState(() => new AllSearchController());
  const history = find(SearchHistory);
  // Leaving the page drops a waiting search, which would otherwise still run and reach the
  // history.
  useEffect(() => () => pause.cancel(), [pause]);

  // Cancelling first keeps a submitted or cleared text from being replaced by an older one that is
  // still waiting. The history receives the text even if the query stays the same, but no second
  // search starts: after "sofa", typing "sofa " trims to the same query and ends at the
  // comparison.
  const apply = (typed: string, isTyping = false) => {
    pause.cancel();
    const wanted = typed.trim();
    history.add(wanted, isTyping);
    if (wanted === query) return;
    setQuery(wanted);
    // An empty query starts no search, since the services tab then shows all services instead of
    // results.
    if (wanted) search.searchFor(wanted);
  };
  const type = (typed: string) => {
    setText(typed);
    pause.run(() => apply(typed, true));
  };
  const clear = () => {
    setText('');
    apply('');
  };

  // These are only elements. Just the one of the chosen tab is mounted below, so a panel doesn't
  // request its list before its tab is opened.
  const panels = {
    categories: <Categories query={query} onSearchServices={() => setTab('services')} />,
    services: query ? (
      <ServiceViewVertical list={search.searchResults} fromPage="search_page" horizontalCards />
    ) : (
      <AllServices />
    ),
    providers: <Providers query={query} />,
  };
  return (
    <Screen
      title={t('search')}
      cards
      subject={`${tab} ${query}`}
      bar={
        <header className="bg-card border-line sticky top-0 z-5 border-b pt-(--safe-top)">
          <div className="mx-auto max-w-[1200px]">
            <SearchField
              className="px-4 pt-3 pb-1"
              value={text}
              placeholder={t('search_services')}
              onChange={type}
              onSearch={apply}
              onClear={clear}
            />
            <Tabs
              label={t('search')}
              wide
              className="border-0"
              tabs={tabs.map((value) => ({ value, label: t(value) }))}
              value={tab}
              onChange={setTab}
            />
          </div>
        </header>
      }
    >
      {hasServices() ? panels[tab] : <ServiceNotAvailableScreen />}
    </Screen>
  );
});

interface CategoriesProps {
  query: string;
  onSearchServices: () => void;
}

const Categories = observer(function Categories({ query, onSearchServices }: CategoriesProps) {
  const categories = find(CategoryController);
  useEffect(() => void categories.getCategoryList(), [categories]);
  return (
    <Loaded load={categories.categoryList} placeholder={<RowSkeletons withNote count={8} />}>
      {(list) => {
        // The page is worked out before filtering, so that a category keeps its index from the
        // full list. If only the third category matches, categoryPage still receives 2, not 0.
        const rows = list
          .map((category, index) => ({ category, to: categoryPage(category, index) }))
          .filter(({ category }) => !query || isFoundIn(query, category.name));
        if (rows.length === 0)
          return (
            <NoDataScreen type="service" text={query ? 'no_category_matches' : 'no_category_found'}>
              {query && <Button onClick={onSearchServices}>{t('search_services')}</Button>}
            </NoDataScreen>
          );
        return (
          <Rows>
            {rows.map(({ category: { id, name, imageFullPath, description }, to }) => (
              <Row
                key={id}
                picture={<Picture src={imageFullPath} alt="" className="size-10 rounded-full" />}
                title={name}
                note={inOneLine(description ?? '')}
                to={to}
              />
            ))}
          </Rows>
        );
      }}
    </Loaded>
  );
});

const AllServices = observer(function AllServices() {
  const services = find(ServiceController);
  const { allServiceList } = services;
  useEffect(() => {
    // Asks only when the list holds no items, so returning to this tab reuses what is already
    // there.
    if (!allServiceList.items) void services.getAllServiceList();
  }, [services, allServiceList]);
  return <ServiceViewVertical list={allServiceList} fromPage="all_service" />;
});

const Providers = observer(function Providers({ query }: { query: string }) {
  const providers = find(ProviderBookingController);
  const { providerList } = providers;
  useEffect(() => {
    if (!providerList.items) void providers.getProviderList();
  }, [providers, providerList]);
  // The query may match the company's name or its address. Before the list has items, the result
  // stays undefined, which differs from an empty list, where nothing matched.
  const items = providerList.items?.filter(
    ({ companyName, companyAddress }) => !query || isFoundIn(query, companyName, companyAddress),
  );
  return <ProviderView list={withItems(providerList, items)} />;
});
