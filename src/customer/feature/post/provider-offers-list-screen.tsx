/*
 * Lists the offers that providers made for one job post, below a summary of that post. `load`
 * fills two holders that live as long as the screen: a `Load` for the post and a `PagedList` for
 * the offers. The post decides what the list area shows, since a booked post brings up
 * `OfferTaken` instead of the offers. Declining an offer takes its row away here, and the last one
 * to go also ends the screen.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { pages } from '#/customer/pages';
import { Load } from '#/shared/api/load';
import { Loaded } from '#/shared/api/loaded';
import { PagedList } from '#/shared/api/paged-list';
import { NoDataScreen } from '#/shared/images/no-data';
import { useFresh } from '#/shared/news/use-fresh';
import { Bidder, OfferNote } from '#/shared/post/bidder';
import { namesOf, type PostDetailsContent } from '#/shared/post/post-model';
import { PostSchedule } from '#/shared/post/post-schedule';
import type { ProviderOfferData } from '#/shared/post/provider-offer-model';
import { useLayer } from '#/ui/layer';
import { Expandable } from '#/ui/lists/expandable';
import { MoreList } from '#/ui/lists/more-list';
import { navigator } from '#/ui/navigator';
import { PageLink } from '#/ui/page-link';
import { Picture } from '#/ui/pictures/picture';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { Skeleton } from '#/ui/status/skeleton';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { AcceptDeclineRequest, OfferTaken, providerOf } from './bid-actions';
import { CreatePostController } from './create-post-controller';

export default observer(function ProviderOfferListScreen({ postId }: { postId: string }) {
  const layer = useLayer();
  const [post] = useState(() => new Load<PostDetailsContent>());
  const [offers] = useState(() => new PagedList<ProviderOfferData>());
  // Serves both `useFresh` and the screen's `onRefresh`. Only the promise of the offers is
  // returned, so a caller that waits for it does not wait for the post.
  const load = () => {
    const posts = find(CreatePostController);
    void post.from(() => posts.getPost(postId));
    return posts.getProvidersOfferList(offers, postId);
  };
  useFresh(load, ['post', 'booking']);
  // Removal is not awaited, yet the next line reads `items`, so `remove` has to take the row out
  // before it first waits for anything. With the job posts directly beneath this screen, `at(-2)`
  // is their entry and closing is enough. If this is the only entry, `at(-2)` is undefined and the
  // screen is replaced instead. A list without `items` counts as having no offer left.
  const takeAway = ({ id = '' }: ProviderOfferData) => {
    void offers.remove(id);
    if (offers.items?.length) return;
    // If no offer is left, go back to the customer's job posts.
    if (pages.myPosts.in(navigator.pages.at(-2)?.address ?? '')) layer.close();
    else navigator.replace(pages.myPosts({}));
  };
  // The offers don't wait for the post: they show while it is still loading and give way once it
  // is booked or has failed. The status paragraph stays in place even without a count, because
  // screen readers announce changes inside a live region that already exists.
  return (
    <Screen title={t('provider_offers')} cards onRefresh={load}>
      <Loaded load={post} placeholder={<Skeleton className="mb-4 h-24 rounded-xl" />}>
        {(wanted) => <PostDetailsExpandableContent post={wanted} />}
      </Loaded>
      {post.value?.isBooked && <OfferTaken post={post.value} />}
      {!post.value?.isBooked && !post.failed && (
        <>
          <p role="status" className="text-hint mb-3">
            {offers.items && offers.total > 0 && t('offers_count', { count: offers.total })}
          </p>
          <MoreList
            list={offers}
            columns={layout.isDesktop ? 2 : 1}
            gap={12}
            keyOf={({ id = '' }) => id}
            row={(bid) => (
              <article className="card card-link flex flex-col gap-4 p-4">
                <h2>
                  <PageLink
                    to={pages.providerOffer({ postId, providerId: providerOf(bid) })}
                    className="card-cover"
                  >
                    <Bidder bid={bid} />
                  </PageLink>
                </h2>
                <OfferNote note={bid.providerNote} />
                <AcceptDeclineRequest bid={bid} postId={postId} onDeclined={() => takeAway(bid)} />
              </article>
            )}
            empty={<NoDataScreen type="provider" text="no_provider_bid_this_post" />}
          />
        </>
      )}
    </Screen>
  );
});

/** The customer's job post, which unfolds to show its details. */
const PostDetailsExpandableContent = observer(function PostDetailsExpandableContent({
  post,
}: {
  post: PostDetailsContent;
}) {
  // The default covers a post without extra instructions, so the length check below can hide the
  // list instead of throwing.
  const { service, serviceDescription, additionInstructions = [] } = post;
  const [name, kind] = namesOf(post);
  return (
    <section className="card mb-4 px-4 py-2">
      <Expandable
        title={
          <span className="flex items-center gap-3.5">
            <Picture src={service?.thumbnailFullPath} alt="" className="size-14 rounded-lg" />
            <span className="min-w-0">
              <span className="text-large block font-medium">{name}</span>
              <span className="text-hint">{kind}</span>
            </span>
          </span>
        }
      >
        <PostSchedule post={post} />
        <p className="mt-2 whitespace-pre-line">{serviceDescription}</p>
        {additionInstructions.length > 0 && (
          <ul className="mt-3 list-disc space-y-1 ps-5">
            {additionInstructions.map(({ id, details }) => (
              <li key={id}>{details}</li>
            ))}
          </ul>
        )}
      </Expandable>
    </section>
  );
});
