/*
 * Opens a dialog for one incoming offer and turns the customer's answer into either a checkout or
 * a refusal. The offer arrives complete from the caller, so nothing is loaded here. Each of the
 * three buttons closes the dialog first: the summary leads to the offer's own page, accepting
 * leads to the checkout with the offered price, and declining sends the new status through
 * `CreatePostController`.
 */
import { observer } from 'mobx-react-lite';

import { Images } from '#/customer/images';
import { pages } from '#/customer/pages';
import { PriceConverter } from '#/shared/money/price-converter';
import { OfferNote } from '#/shared/post/bidder';
import type { ProviderOfferData } from '#/shared/post/provider-offer-model';
import { MvRatingInline } from '#/shared/provider/rating-inline';
import { Button } from '#/ui/button';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { Picture } from '#/ui/pictures/picture';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { CreatePostController } from './create-post-controller';

/** Shows a provider's new offer, with buttons to accept or decline it. */
export const openProviderBid = (bid: ProviderOfferData, postId: string) =>
  navigator.dialog(<ProviderBiddingNotificationDialog bid={bid} postId={postId} />, {
    title: t('new_offer'),
    unasked: true,
  });

const ProviderBiddingNotificationDialog = observer(function ProviderBiddingNotificationDialog({
  bid,
  postId,
}: {
  bid: ProviderOfferData;
  postId: string;
}) {
  const layer = useLayer();
  // The empty provider keeps the reads below from throwing when the offer carries none; the
  // picture then has no source and the name stays blank. The price shown is the same value that
  // goes to the checkout as `amount`.
  const { provider = {}, offeredPrice = 0 } = bid;
  // The id on the offer itself wins over the one in the nested provider. With `providerId` 'p1'
  // and `provider.id` 'p2', links and the refusal use 'p1'.
  const providerId = bid.providerId ?? provider.id ?? '';
  const open = (address: string) => {
    layer.close();
    navigator.to(address);
  };
  // The dialog is gone before the request is answered, and the result is not awaited, so nothing
  // here reacts to it.
  const decline = () => {
    layer.close();
    void find(CreatePostController).updatePostStatus(postId, providerId, 'deny');
  };
  return (
    <div className="px-5 pt-3 pb-5">
      <button
        type="button"
        onClick={() => open(pages.providerOffer({ postId, providerId }))}
        className="hover:bg-hover -mx-2 flex w-[calc(100%+16px)] items-center gap-4 rounded-xl p-2 text-start"
      >
        <Picture
          src={provider.logoFullPath}
          alt=""
          placeholder={Images.providerImage}
          className="size-16 rounded-xl"
        />
        <span className="min-w-0 flex-1">
          <span className="block font-medium">{provider.companyName}</span>
          <MvRatingInline {...provider} />
          <span className="mt-1 flex flex-wrap items-baseline gap-x-2">
            <span className="text-hint text-small">{t('price_offered')}</span>
            <b className="text-large text-brand">{PriceConverter.exactly(offeredPrice)}</b>
          </span>
        </span>
      </button>
      <div className="mt-3">
        <OfferNote note={bid.providerNote} />
      </div>
      <div className="mt-5 flex gap-3 *:flex-1">
        <Button look="soft" onClick={decline}>
          {t('decline')}
        </Button>
        <Button
          onClick={() =>
            open(
              pages.customCheckout({
                postId,
                providerId,
                amount: offeredPrice,
                bidId: bid.id ?? '',
              }),
            )
          }
        >
          {t('crm_accept')}
        </Button>
      </div>
    </div>
  );
});
