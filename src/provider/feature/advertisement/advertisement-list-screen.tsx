/*
 * Shows the provider's advertisements in tabs by status, with a button to create one. The
 * controller holds the chosen tab and one list for each status, and this screen only reads them
 * and asks for loads. A tab change goes through `open`, which sets the tab and loads its list.
 * When the list of all advertisements turns out empty, the tabs and the button at the top give way
 * to one empty view with its own button.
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
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { Skeleton, Skeletons } from '#/ui/status/skeleton';
import { Tabs } from '#/ui/tabs/tabs';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { type ListedStatus, statusList } from './advertisement-data';
import { AdvertisementItem } from './advertisement-item';
import { PvAdvertisementController } from './pv-advertisement-controller';

/**
 * The `Record` type makes the compiler ask for an icon whenever a status is added to
 * `ListedStatus`.
 */
const statusIcons: Record<ListedStatus, string> = {
  all: Images.allIcon,
  pending: Images.pendingIcon,
  approved: Images.approvedStatusIcon,
  running: Images.runningIcon,
  paused: Images.pause,
  expired: Images.expiredIcon,
  denied: Images.deniedIcon,
};

const create = () => navigator.to(pages.createAdvertisement({}));

/**
 * `MoreList` has the tab as its key, so React mounts a new one on each tab change and nothing
 * local to the old one carries over. Cards show their status only under "all", since the other
 * tabs already name it.
 */
export default observer(function AdvertisementListScreen() {
  const advertisements = find(PvAdvertisementController);
  const { tab, lists } = advertisements;
  // True only once the list of all advertisements has loaded and is empty. Before that `items` is
  // undefined, the comparison gives false, and the tabs stay visible while the placeholder shows.
  // An empty "paused" list does not count, so that tab gets the short "no ads here" view instead.
  const hasNone = lists.all.items?.length === 0;
  // The tab lives in the controller, not in this component, so it can still hold an earlier choice
  // when the screen mounts. React runs effects in the order of their declaration, so this one
  // stays above `useFresh`.
  useEffect(() => {
    advertisements.tab = 'all';
  }, [advertisements]);
  // Without an argument the controller loads the tab that is current at the time of the call. The
  // name "advertisement" is the one that the controller's changes carry in `about`.
  useFresh(() => advertisements.getAdvertisementList(), ['advertisement']);
  return (
    <Screen
      cards
      title={t('advertisement_list')}
      onRefresh={() => advertisements.getAdvertisementList()}
      adds={
        hasNone ? undefined : (
          <Button wide icon={<Plus size={20} />} onClick={create}>
            {t('create_ads')}
          </Button>
        )
      }
    >
      {!hasNone && (
        <Tabs
          look="pill"
          label={t('advertisement_list')}
          tabs={statusList.map((status) => ({
            value: status,
            label: t(status),
            icon: (
              <img
                src={statusIcons[status]}
                alt=""
                className="me-2 inline-block size-4.5 in-aria-selected:brightness-0 in-aria-selected:invert"
              />
            ),
          }))}
          value={tab}
          onChange={(chosen) => void advertisements.open(chosen)}
          className="-mx-4 mb-3 px-4"
        />
      )}
      <MoreList
        key={tab}
        list={lists[hasNone ? 'all' : tab]}
        columns={layout.isPhone ? 1 : layout.isDesktop ? 3 : 2}
        gap={12}
        keyOf={({ id = '' }) => id}
        row={(advertisement) => (
          <AdvertisementItem advertisement={advertisement} showStatus={tab === 'all'} />
        )}
        placeholder={
          <Skeletons count={4} className="tablet:grid-cols-2 desktop:grid-cols-3 grid gap-3">
            <Skeleton className="h-40 rounded-xl" />
          </Skeletons>
        }
        empty={
          hasNone ? (
            <EmptyView
              picture={Images.addAdvertisementDialogIcon}
              title={t('add_advertisement_dialog_title')}
              text={t('add_advertisement_dialog_description')}
            >
              <Button onClick={create}>{t('create_ads')}</Button>
            </EmptyView>
          ) : (
            <EmptyView picture={Images.emptyAdvertisementIcon} title={t('no_ads_here', { status: t(tab) })} />
          )
        }
      />
    </Screen>
  );
});
