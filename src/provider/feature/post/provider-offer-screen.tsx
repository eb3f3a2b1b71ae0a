import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { PriceConverter } from '#/shared/money/price-converter';
import { readAmount } from '#/shared/money/read-amount';
import type { PostDetailsContent } from '#/shared/post/post-model';
import { Button } from '#/ui/button';
import { useLayer } from '#/ui/layer';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { TextField } from '#/ui/text-field';
import { t } from '#/ui/texts';

import { PostPage } from './post-page';
import { PvPostController } from './pv-post-controller';

/** The provider's price for a wish, or a no to it. */
export default observer(function ProviderOfferScreen({ postId }: { postId: string }) {
  const layer = useLayer();
  const [price, setPrice] = useState('');
  const [note, setNote] = useState('');
  const [tried, setTried] = useState(false);
  const [busy, setBusy] = useState<'offer' | 'no'>();
  const posts = find(PvPostController);

  const send = async (post: PostDetailsContent) => {
    setTried(true);
    const amount = readAmount(price);
    if (busy || amount === undefined || problemOf(price, post)) return;
    setBusy('offer');
    const isSent = await posts.bidCustomBooking(postId, amount, note.trim());
    setBusy(undefined);
    if (!isSent) return;
    layer.close();
    showMessage(t('your_request_submitted_successfully'), { type: 'success' });
  };
  const decline = async () => {
    if (busy) return;
    setBusy('no');
    const isDeclined = await posts.rejectCustomerPost(postId);
    setBusy(undefined);
    if (isDeclined) layer.close();
  };
  return (
    <PostPage
      postId={postId}
      footer={(post) => (
        <div className="grid grid-cols-2 gap-2.5">
          <Button look="soft" busy={busy === 'no'} disabled={Boolean(busy)} onClick={() => void decline()}>
            {t('not_interested')}
          </Button>
          <Button busy={busy === 'offer'} disabled={Boolean(busy)} onClick={() => void send(post)}>
            {t('send_your_offer')}
          </Button>
        </div>
      )}
    >
      {(post) => (
        <form
          className="flex flex-col gap-4"
          onSubmit={(event) => {
            event.preventDefault();
            void send(post);
          }}
        >
          <TextField
            label={t('offer_price')}
            value={price}
            onChange={setPrice}
            inputMode="decimal"
            maxLength={20}
            before={PriceConverter.getCurrency()}
            error={tried ? problemOf(price, post) : undefined}
          />
          <TextField
            label={t('add_your_note')}
            hint={t('post_service_request_instruction')}
            value={note}
            onChange={setNote}
            rows={5}
          />
        </form>
      )}
    </PostPage>
  );
});

function problemOf(price: string, { service }: PostDetailsContent) {
  if (!price.trim()) return t('enter_your_offer_price');
  const amount = readAmount(price);
  if (amount === undefined) return t('please_enter_valid_amount');
  const least = service?.minBiddingPrice ?? 0;
  if (amount < least) return t('minimum_bidding_amount', { amount: PriceConverter.convertPrice(least) });
  return amount > 0 ? undefined : t('amount_must_be_greater_than_zero');
}
