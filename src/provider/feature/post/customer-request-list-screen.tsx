/*
 * Lists the job posts that a provider can bid on or has bid on, in two tabs. The chosen tab lives
 * in `PvPostController`, so other screens can set it, as the form for an offer does after sending.
 * `Posts` loads and shows the list of one status.
 */
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { PvSplashController } from '#/provider/feature/splash/pv-splash-controller';
import { Images } from '#/provider/images';
import { useFresh } from '#/shared/news/use-fresh';
import { MoreList } from '#/ui/lists/more-list';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { Skeleton, Skeletons } from '#/ui/status/skeleton';
import { Tabs } from '#/ui/tabs/tabs';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { CustomerBookingAcceptView } from './customer-booking-accept-view';
import { PvPostController } from './pv-post-controller';
import type { PostStatus } from './pv-post-repo';

/**
 * Each `value` is a `PostStatus`: it selects the list in the controller and goes to the server as
 * the `status` of the query. The labels are text keys, translated while rendering.
 */
const tabs = [
  { value: 'new_request', label: 'new_request' },
  { value: 'placed_offer', label: 'my_bids' },
] as const;

/** New job posts of customers nearby, and the job posts for which the provider has made an offer. */
export default observer(function CustomerRequestListScreen() {
  const wishes = find(PvPostController);
  const { tab } = wishes;
  // Starts on the new requests and clears the red dot for them. This is tied to mounting, so a tab
  // set while the list stays mounted is kept.
  useEffect(() => {
    wishes.tab = 'new_request';
    find(PvSplashController).updateCustomBookingRedDotButtonStatus(false);
  }, [wishes]);
  return (
    <Screen cards title={t('customer_requests')} onRefresh={() => wishes.getCustomerPostList(tab)}>
      <Tabs
        wide
        label={t('customer_requests')}
        tabs={tabs.map(({ value, label }) => ({ value, label: t(label) }))}
        value={tab}
        onChange={(chosen) => (wishes.tab = chosen)}
        className="bg-card max-tablet:-mx-4 max-tablet:-mt-4 tablet:rounded-t-xl mb-4"
      />
      <Posts key={tab} status={tab} />
    </Screen>
  );
});

/**
 * Mounted anew for each tab through its `key`, so each status starts its own loading.
 */
const Posts = observer(function Posts({ status }: { status: PostStatus }) {
  const wishes = find(PvPostController);
  // Both statuses have separate lists in the controller, so loading one leaves the entries of the
  // other alone.
  useFresh(() => wishes.getCustomerPostList(status), ['post', 'booking']);
  return (
    <MoreList
      list={wishes.posts[status]}
      columns={layout.isPhone ? 1 : 2}
      gap={12}
      keyOf={({ id = '' }) => id}
      row={(post) => <CustomerBookingAcceptView post={post} isNew={status === 'new_request'} />}
      placeholder={
        <Skeletons count={4} className="tablet:grid-cols-2 grid gap-3">
          <Skeleton className="h-56 rounded-xl" />
        </Skeletons>
      }
      empty={
        status === 'new_request' ? (
          <EmptyView picture={Images.customPost} title={t('new_request_not_found')} />
        ) : (
          <EmptyView picture={Images.myBids} title={t('bid_request_not_found')} />
        )
      }
    />
  );
});
