/*
 * Lets a customer answer a provider's offer on a job post. Accepting changes nothing on the server
 * here: it only passes the post, provider, price and bid on to the checkout page. Declining asks
 * for a yes first, then goes through `CreatePostController` and hands the result to the parent's
 * `onDeclined`. A post that has a booking gets a success view with a way to that booking.
 */
import { observer } from 'mobx-react-lite';

import { Images } from '#/customer/images';
import { pages } from '#/customer/pages';
import { whenDone } from '#/shared/api/change';
import { changeOnYes } from '#/shared/api/change-on-yes';
import { SharedImages } from '#/shared/images/pictures';
import type { PostDetailsContent } from '#/shared/post/post-model';
import type { ProviderOfferData } from '#/shared/post/provider-offer-model';
import { Button } from '#/ui/button';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { EmptyView } from '#/ui/status/empty-view';
import { t } from '#/ui/texts';
import { word } from '#/ui/words';

import { CreatePostController } from './create-post-controller';

interface BidProps {
  bid: ProviderOfferData;
}

/**
 * An offer may name its provider directly or only in the nested object, so the direct id wins and
 * the nested one fills in. Without either the result is an empty string, not undefined.
 */
export const providerOf = ({ providerId, provider }: ProviderOfferData) => providerId ?? provider?.id ?? '';

/** Opens the checkout for an offer. The offer is only accepted at the end of the checkout. */
export function acceptBid(bid: ProviderOfferData, postId: string) {
  // The strict comparison also turns away an offer whose provider or eligibility is missing, not
  // just one marked false.
  if (bid.provider?.nextBookingEligibility !== true)
    return showMessage(t('your_selected_provider_is_unavailable_right_now'));
  const { id: bidId = '', offeredPrice: amount = 0 } = bid;
  return navigator.to(pages.customCheckout({ postId, providerId: providerOf(bid), amount, bidId }));
}

interface BidActionsProps extends BidProps {
  postId: string;
  onDeclined: () => unknown;
}

export const AcceptDeclineRequest = observer(function AcceptDeclineRequest({
  bid,
  postId,
  onDeclined,
}: BidActionsProps) {
  const decline = () => {
    const declined = changeOnYes({
      picture: SharedImages.ignore,
      title: t('decline_offer_question'),
      description: t('do_you_want_to_decline_this_request'),
      yes: t('decline'),
      no: word('no'),
      danger: true,
      // The server finds the offer by post and provider, so no bid id is sent.
      run: () => find(CreatePostController).updatePostStatus(postId, providerOf(bid), 'deny'),
    });
    return whenDone(declined, onDeclined);
  };
  return (
    <div className="relative z-1 flex gap-3 *:flex-1">
      <Button look="outlined" about={`bidder-${bid.id}`} onClick={() => void decline()}>
        {t('decline')}
      </Button>
      <Button about={`bidder-${bid.id}`} onClick={() => acceptBid(bid, postId)}>
        {t('crm_accept')}
      </Button>
    </div>
  );
});

/** Shown instead of the offers once one of them has become a booking. */
export const OfferTaken = observer(function OfferTaken({ post }: { post: PostDetailsContent }) {
  // Without a booking `bookingId` is undefined, and the view shows the message without the button.
  const { id: bookingId } = post.booking ?? {};
  return (
    <EmptyView picture={Images.successIcon} title={t('you_placed_the_booking_successfully')}>
      {bookingId && (
        <Button onClick={() => navigator.replace(pages.bookingDetails({ bookingId }))}>
          {t('mv_view_booking')}
        </Button>
      )}
    </EmptyView>
  );
});
