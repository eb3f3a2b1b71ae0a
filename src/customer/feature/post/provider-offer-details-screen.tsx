/*
 * Shows one provider's offer on a job post and lets the customer accept or decline it. The post
 * and the offer are loaded side by side into two separate `Load` objects, and the render combines
 * whatever has arrived. Once the post turns out to be booked, `OfferTaken` replaces both the offer
 * and the buttons in the footer.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { pages } from '#/customer/pages';
import { Load } from '#/shared/api/load';
import { Loaded } from '#/shared/api/loaded';
import { NoDataScreen } from '#/shared/images/no-data';
import { useFresh } from '#/shared/news/use-fresh';
import { Bidder } from '#/shared/post/bidder';
import type { PostDetailsContent } from '#/shared/post/post-model';
import type { ProviderOfferData } from '#/shared/post/provider-offer-model';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';

import { AcceptDeclineRequest, OfferTaken } from './bid-actions';
import { CreatePostController } from './create-post-controller';

interface OfferProps {
  postId: string;
  providerId: string;
}

export default observer(function ProviderOfferDetailsScreen({ postId, providerId }: OfferProps) {
  // The initializer creates the object once per mounted screen, so later renders read the same
  // `Load` that the requests fill.
  const [offer] = useState(() => new Load<ProviderOfferData | null>());
  const [post] = useState(() => new Load<PostDetailsContent>());
  useFresh(() => {
    const posts = find(CreatePostController);
    void post.from(() => posts.getPost(postId));
    void offer.from(() => posts.getBid(postId, providerId));
  }, ['post', 'booking']);
  const bid = offer.value;
  // Stays undefined until the post has arrived, so an offer that loads first is shown with its
  // buttons; they disappear if the post then proves to be booked.
  const taken = post.value?.isBooked ? post.value : undefined;
  return (
    <Screen
      title={t('provider_offers')}
      width={480}
      footer={
        bid &&
        !taken && (
          <AcceptDeclineRequest
            bid={bid}
            postId={postId}
            onDeclined={() => navigator.replaceAll(pages.myPosts({}))}
          />
        )
      }
    >
      <Loaded load={offer}>
        {(shown) =>
          taken ? (
            <OfferTaken post={taken} />
          ) : shown ? (
            <>
              <Bidder bid={shown} />
              <h2 className="text-large mt-6 font-bold">{t('description')}</h2>
              <p className="mt-1.5 whitespace-pre-line">{shown.providerNote}</p>
            </>
          ) : (
            <NoDataScreen type="provider" text="offer_is_gone" />
          )
        }
      </Loaded>
    </Screen>
  );
});
