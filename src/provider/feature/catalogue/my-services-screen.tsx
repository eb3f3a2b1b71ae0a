/*
 * Shows the provider's offered sub-categories as cards, with a tab for each category and one for
 * all. The selected category lives in `PvSubcategorySubscriptionController`, not in the screen: a
 * tab calls `getMySubscriptionData`, which stores the id and loads, and the observer then draws
 * the list that belongs to it. The subtitle counts all offers whichever tab is open. `AddMore`
 * leads on to the catalogue, at the same category if one is selected.
 */
import { Plus } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { Images } from '#/provider/images';
import { pages } from '#/provider/pages';
import { useFresh } from '#/shared/news/use-fresh';
import { Button } from '#/ui/button';
import { MoreList } from '#/ui/lists/more-list';
import { navigator } from '#/ui/navigator';
import { Tooltip } from '#/ui/panels/tooltip';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { Skeleton, Skeletons } from '#/ui/status/skeleton';
import { Tabs } from '#/ui/tabs/tabs';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { SubscriptionItem } from './my-service-card';
import { PvServiceCategoryController } from './pv-service-category-controller';
import { PvSubcategorySubscriptionController } from './pv-subcategory-subscription-controller';

/** The sub-categories that the provider offers, with a tab for each category. */
export default observer(function SubscriptionScreen() {
  const subscriptions = find(PvSubcategorySubscriptionController);
  const catalogue = find(PvServiceCategoryController);
  // `subscriptionList` is `all` while `categoryId` is empty, and otherwise the separate list of
  // that category.
  const { categoryId, all, subscriptionList: list } = subscriptions;
  // True once the full list has loaded and is empty. While it loads, `items` is undefined and this
  // is false, so the tabs are there from the start. With a category selected it is false as well,
  // so an empty category doesn't take away the tabs needed to leave it.
  const hasNone = all.items?.length === 0 && !categoryId;
  const isFilled = Boolean(list.items?.length);
  // Reads the category when it runs rather than from the render. `getMySubscriptionData` also
  // selects the id it is given, so an outdated one would switch the tab back.
  const refresh = () =>
    Promise.all([catalogue.getCategoryList(), subscriptions.getMySubscriptionData(subscriptions.categoryId)]);
  // The controller comes from the registry and may still hold the category of an earlier visit.
  // Keep this above `useFresh`: effects run in the order they are declared, and a load that
  // started first would use the old category.
  useEffect(() => {
    subscriptions.categoryId = '';
  }, [subscriptions]);
  // Names no news, since the subscription controller listens for `offer` itself and refreshes its
  // own lists.
  useFresh(refresh, []);
  return (
    <Screen
      cards
      subject={categoryId}
      title={t('subscribed_services')}
      subtitle={
        all.total > 0 &&
        t(all.total === 1 ? 'you_have_subscription' : 'you_have_subscriptions', { count: all.total })
      }
      actions={hasNone && <Tooltip text={t('from_this_section_you_can_specify')} className="me-3 flex" />}
      onRefresh={refresh}
    >
      {!hasNone && (
        <Tabs
          look="pill"
          label={t('categories')}
          tabs={[
            { value: '', label: t('all') },
            ...(catalogue.categoryList.value ?? []).map(({ id = '', name = '' }) => ({
              value: id,
              label: name,
            })),
          ]}
          value={categoryId}
          onChange={(chosen) => void subscriptions.getMySubscriptionData(chosen)}
          className="bg-ground tablet:-mx-6 tablet:px-6 desktop:top-0 sticky top-[calc(var(--safe-top)+57px)] z-4 -mx-4 -mt-2 mb-2 px-4 pt-3"
        />
      )}
      <MoreList
        key={categoryId}
        list={list}
        columns={layout.isPhone ? 1 : layout.isDesktop ? 3 : 2}
        keyOf={({ id = '' }) => id}
        row={(subscription) => <SubscriptionItem subscription={subscription} />}
        placeholder={
          <Skeletons count={5} className="tablet:grid-cols-2 desktop:grid-cols-3 grid gap-3">
            <Skeleton className="h-29 rounded-xl" />
          </Skeletons>
        }
        empty={
          <EmptyView
            picture={Images.noSubscriptionFound}
            title={t(categoryId ? 'none_of_category_offered' : 'no_subcategories_subscribed_yet')}
            text={t('yet_you_havent_choose')}
          >
            <AddMore categoryId={categoryId} look="filled" />
          </EmptyView>
        }
      />
      {isFilled && categoryId && (
        <div className="flex justify-center pb-4">
          <AddMore categoryId={categoryId} look="outlined" />
        </div>
      )}
    </Screen>
  );
});

/** Button that opens the catalogue of services, at the given category if there is one. */
const AddMore = observer(function AddMore({
  categoryId,
  look,
}: {
  categoryId: string;
  look: 'filled' | 'outlined';
}) {
  const open = () => {
    // Selects the category before the catalogue opens. Without an id the call is skipped, so the
    // catalogue keeps the category selected earlier.
    if (categoryId) find(PvServiceCategoryController).changeCategory(categoryId);
    navigator.to(pages.allServices({}));
  };
  return (
    <Button look={look} icon={<Plus size={18} aria-hidden />} onClick={open}>
      {t('subscribe_subcategory')}
    </Button>
  );
});
