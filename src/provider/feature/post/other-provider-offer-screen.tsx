/*
 * Shows the offers made on one job post in a sheet over its details. The sheet owns the list, and
 * `PvPostController` only fills it, page by page.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { PagedList } from '#/shared/api/paged-list';
import { useFresh } from '#/shared/news/use-fresh';
import { Bidder } from '#/shared/post/bidder';
import type { ProviderOfferData } from '#/shared/post/provider-offer-model';
import { MoreList } from '#/ui/lists/more-list';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { EmptyView } from '#/ui/status/empty-view';
import { t } from '#/ui/texts';

import { PvPostController } from './pv-post-controller';

export const openOtherOffers = (postId: string) =>
  navigator.sheet(<OtherProviderOfferScreen postId={postId} />, { title: t('others_provider_offer') });

const OtherProviderOfferScreen = observer(function OtherProviderOfferScreen({ postId }: { postId: string }) {
  // Created once per opened sheet. Offers of one job post therefore can't show up under another,
  // as they could with a list kept in the controller.
  const [offers] = useState(() => new PagedList<ProviderOfferData>());
  // The subject is `'post'`, the same that the controller's changes name in `about`.
  useFresh(() => find(PvPostController).getProviderOfferList(offers, postId), ['post']);
  return (
    <div className="flex min-h-60 flex-col p-5">
      <MoreList
        list={offers}
        gap={12}
        keyOf={({ id = '' }) => id}
        row={(bid) => (
          <div className="card p-3">
            <Bidder bid={bid} />
          </div>
        )}
        empty={<EmptyView title={t('no_other_provider_bid_this_post')} />}
      />
    </div>
  );
});
