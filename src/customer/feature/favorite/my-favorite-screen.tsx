/*
 * Shows the customer's favourites on two tabs, services and providers, both drawn by the same
 * generic list. The screen keeps no state: the lists belong to `MyFavoriteController`, so an entry
 * whose heart is switched off elsewhere also leaves the list here. `useFresh` starts the loading,
 * and pulling down repeats it for the list of that tab alone.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { pages } from '#/customer/pages';
import { NoDataScreen } from '#/shared/images/no-data';
import { useFresh } from '#/shared/news/use-fresh';
import { Button } from '#/ui/button';
import { type GrowingList, MoreList } from '#/ui/lists/more-list';
import { PullToRefresh } from '#/ui/lists/pull-to-refresh';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { Skeletons } from '#/ui/status/skeleton';
import { TabPages } from '#/ui/tabs/tab-pages';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { FavoriteProviderItemView } from './favorite-provider-item-view';
import { FavoriteServiceItemView } from './favorite-service-item-view';
import { MyFavoriteController } from './my-favorite-controller';

export default observer(function MyFavoriteScreen() {
  const favorites = find(MyFavoriteController);
  const { favoriteServiceList, favoriteProviderList } = favorites;
  // Both lists are requested, not just the one on the visible tab. `void` marks that nothing here
  // waits for the promises; the tabs show what the list objects hold.
  useFresh(() => {
    void favorites.getFavoriteServiceList();
    void favorites.getProviderList();
  }, ['favorite']);
  return (
    <Screen title={t('my_favorite')} cards bare={!layout.isDesktop} width={1200}>
      <TabPages
        label={t('my_favorite')}
        className="bg-ground desktop:overflow-hidden desktop:rounded-t-xl desktop:h-[80dvh] desktop:flex-none"
        pages={[
          {
            value: 'services',
            label: t('services'),
            view: (
              <FavoriteList
                list={favoriteServiceList}
                onRefresh={() => favorites.getFavoriteServiceList()}
                row={(service) => <FavoriteServiceItemView service={service} />}
                empty={
                  <NoDataScreen type="service" text="you_have_not_any_favorite_services">
                    <Button onClick={() => navigator.to(pages.services({}))}>{t('all_service')}</Button>
                  </NoDataScreen>
                }
              />
            ),
          },
          {
            value: 'providers',
            label: t('providers'),
            view: (
              <FavoriteList
                list={favoriteProviderList}
                onRefresh={() => favorites.getProviderList()}
                row={(provider) => <FavoriteProviderItemView provider={provider} />}
                empty={
                  <NoDataScreen type="provider" text="you_have_not_any_favorite_provider">
                    <Button onClick={() => navigator.to(pages.providers({}))}>{t('providers')}</Button>
                  </NoDataScreen>
                }
              />
            ),
          },
        ]}
      />
    </Screen>
  );
});

interface FavoriteListProps<Item> {
  list: GrowingList<Item>;
  row: (item: Item) => ReactNode;
  empty: ReactNode;
  /**
   * Hands back the promise of the reload, so that the pull gesture has something to wait for.
   */
  onRefresh: () => Promise<unknown>;
}

/**
 * `observer` loses the type parameter of a generic component. The cast at the end restores it, so
 * that `row` receives the item type of the `list` passed beside it; without it, the two calls
 * above would not type-check their rows.
 */
const FavoriteList = observer(function FavoriteList<Item extends { readonly id?: string | undefined }>({
  onRefresh,
  ...list
}: FavoriteListProps<Item>) {
  // `onRefresh` goes to the pull gesture and the remaining props go to `MoreList` unchanged. The
  // column count is looked up by width class, so a tablet gets 2. The placeholder's grid classes
  // repeat the same 1, 2 and 3 columns; change both together, or the layout jumps when the entries
  // arrive.
  return (
    <PullToRefresh onRefresh={onRefresh}>
      <div className="tablet:p-6 desktop:px-0 flex flex-1 flex-col p-4">
        <MoreList
          {...list}
          columns={{ phone: 1, tablet: 2, desktop: 3 }[layout.widthClass]}
          keyOf={({ id = '' }) => id}
          placeholder={<Skeletons className="tablet:grid-cols-2 desktop:grid-cols-3 grid gap-3" />}
        />
      </div>
    </PullToRefresh>
  );
}) as <Item extends { readonly id?: string | undefined }>(props: FavoriteListProps<Item>) => ReactNode;
