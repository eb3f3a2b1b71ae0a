/*
 * Shows one job post as a card in the list of customer requests. The card as a whole leads to the
 * page of the job post, while the buttons in its last row act on the post directly. Which buttons
 * appear depends on `isNew`, which the list sets from its tab, not from the post.
 */
import { observer } from 'mobx-react-lite';
import { useId } from 'react';

import { Images } from '#/provider/images';
import { pages } from '#/provider/pages';
import type { PostDetailsContent } from '#/shared/post/post-model';
import { readInstant } from '#/shared/time/read';
import { showDayAndTime } from '#/shared/time/show';
import { Button } from '#/ui/button';
import { navigator } from '#/ui/navigator';
import { PageLink } from '#/ui/page-link';
import { confirm } from '#/ui/panels/confirm';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { PostCustomer, PostService } from './post-head';
import { PvPostController } from './pv-post-controller';
import { withdrawOffer } from './withdraw-offer';

interface Props {
  post: PostDetailsContent;
  /** Whether the job post is new. If false, the provider has already made an offer. */
  isNew: boolean;
}

/** Card of a customer's job post, with buttons to ignore it, to make an offer or to withdraw the offer. */
export const CustomerBookingAcceptView = observer(function CustomerBookingAcceptView({ post, isNew }: Props) {
  const { id = '', createdAt, serviceDescription } = post;
  // Used twice: by the link that covers the card and by the button for an offer. That button opens
  // the details first, where the right to bid is checked before the form opens.
  const details = pages.customerRequest({ postId: id });
  // Id of the heading with the service, which the buttons refer to through `about`. Many cards are
  // on the page at once, so each needs an id of its own.
  const wish = useId();
  const ignore = () =>
    confirm({
      picture: Images.ignore,
      title: t('ignore_post'),
      description: t('do_you_want_to_ignore_this_post'),
      yes: t('ignore'),
      danger: true,
      // Runs as part of the confirmation. After a successful rejection, the controller also takes
      // the post out of the list of new requests.
      run: () => find(PvPostController).rejectCustomerPost(id),
    });
  // The row of buttons has `z-1` to lie above the link that covers the card. Without it, a click
  // on a button could open the details instead.
  return (
    <article className="card card-link flex h-full flex-col gap-3 p-4">
      <div className="flex flex-wrap items-start gap-x-3 gap-y-1">
        <div className="min-w-0 flex-1 basis-[11rem]">
          <PostCustomer post={post} />
        </div>
        <p className="text-hint text-small ms-auto">
          {t('posted')} <time lang="en">{showDayAndTime(readInstant(createdAt))}</time>
        </p>
      </div>
      <h2 id={wish} className="border-line border-t pt-3">
        <PageLink to={details} className="card-cover">
          <PostService post={post} />
        </PageLink>
      </h2>
      {serviceDescription && <p className="text-hint line-clamp-2">{serviceDescription}</p>}
      <div className="relative z-1 mt-auto grid auto-cols-fr grid-flow-col gap-2.5">
        {isNew ? (
          <>
            <Button look="outlined" about={wish} onClick={ignore}>
              {t('ignore')}
            </Button>
            <Button about={wish} onClick={() => navigator.to(details)}>
              {t('place_offer')}
            </Button>
          </>
        ) : (
          <Button look="outlined" about={wish} onClick={() => withdrawOffer(id)}>
            {t('withdraw_request')}
          </Button>
        )}
      </div>
    </article>
  );
});
