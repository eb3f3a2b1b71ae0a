/*
 * Lets the provider enter a price and a note for a job post and send them as an offer. The texts
 * live in a draft, and `problemOf` checks the price both for the message at the field and before
 * sending. After a sent offer the list is switched to the provider's own bids and the page closes;
 * declining closes it too.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { whenDone } from '#/shared/api/change';
import { EarlierText } from '#/shared/form/earlier-text';
import { Fields } from '#/shared/form/fields';
import { useDraft } from '#/shared/form/use-draft';
import { PriceConverter } from '#/shared/money/price-converter';
import { readAmount } from '#/shared/money/read-amount';
import type { PostDetailsContent } from '#/shared/post/post-model';
import { Button } from '#/ui/button';
import { Form } from '#/ui/fields/form';
import { enterLeadsOn } from '#/ui/fields/next-field';
import { TextField } from '#/ui/fields/text-field';
import { useLayer } from '#/ui/layer';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { PostPage, usePost } from './post-page';
import { PvPostController } from './pv-post-controller';

/** Form for an offer on a customer's job post, with a button to decline the job post. */
export default observer(function ProviderOfferScreen({ postId }: { postId: string }) {
  const layer = useLayer();
  const post = usePost(postId);
  // The key contains the post's id, so a text begun for one job post doesn't turn up in another.
  const draft = useDraft(`offer for ${postId}`, () => new Fields({ price: '', note: '' }));
  // Becomes true with the first attempt to send. Until then no error is shown, so an untouched
  // form doesn't start with a complaint.
  const [tried, setTried] = useState(false);
  const posts = find(PvPostController);

  const send = async () => {
    setTried(true);
    // Without a loaded draft the price is '', which the check below turns away.
    const { price = '', note = '' } = draft.form.value?.values ?? {};
    const amount = readAmount(price);
    // Stops without a message of its own, since `tried` now makes the field show the problem. The
    // post must be loaded, because it holds the minimum price.
    if (amount === undefined || !post.value || problemOf(price, post.value)) return;
    // Sets the tab before closing, so that the list comes back with the new offer's tab.
    const leave = () => {
      posts.tab = 'placed_offer';
      layer.close();
    };
    // The note is trimmed here, and the controller later compares the stored note with exactly
    // this text.
    await draft.save(() => posts.bidCustomBooking(postId, amount, note.trim()), leave);
  };
  // Rejects without asking again, unlike the card in the list. The page stays open if the
  // rejection fails.
  const decline = () => whenDone(posts.rejectCustomerPost(postId), () => layer.close());
  // The form encloses the whole page, because the fields are in its body and the submit button is
  // in its footer.
  return (
    <Form send={send} className="flex flex-1 flex-col">
      <PostPage
        post={post}
        footer={() => (
          <div className="grid grid-cols-2 gap-2.5">
            <Button look="plain" className="text-danger" onClick={decline}>
              {t('not_interested')}
            </Button>
            <Button type="submit">{t('send_your_offer')}</Button>
          </div>
        )}
      >
        {(shown) =>
          draft.form.value && (
            <>
              <EarlierText draft={draft} onForget={() => setTried(false)} />
              <OfferFields form={draft.form.value} post={shown} tried={tried} />
            </>
          )
        }
      </PostPage>
    </Form>
  );
});

interface OfferFieldsProps {
  form: Fields<{ price: string; note: string }>;
  post: PostDetailsContent;
  tried: boolean;
}

const OfferFields = observer(function OfferFields({ form, post, tried }: OfferFieldsProps) {
  return (
    <div className="flex flex-col gap-4">
      <TextField
        label={t('offer_price')}
        {...form.field('price')}
        onKeyDown={enterLeadsOn}
        inputMode="decimal"
        maxLength={20}
        before={PriceConverter.getCurrency()}
        error={tried ? problemOf(form.values.price, post) : undefined}
      />
      <TextField
        label={t('add_your_note')}
        hint={t('post_service_request_instruction')}
        {...form.field('note')}
        rows={5}
      />
    </div>
  );
});

/**
 * Returns the text for the first problem with the price, or `undefined` if it can be sent. With a
 * minimum of 500, an amount of 450 gets the message about the minimum, and 500 passes.
 */
function problemOf(price: string, { service }: PostDetailsContent) {
  if (!price.trim()) return t('enter_your_offer_price');
  const amount = readAmount(price);
  if (amount === undefined) return t('please_enter_valid_amount');
  const least = service?.minBiddingPrice ?? 0;
  if (amount < least) return t('minimum_bidding_amount', { amount: PriceConverter.exactly(least) });
  // Matters when the service has no minimum: `least` is 0 then, so a price of 0 passes the check
  // above and is caught here.
  return amount > 0 ? undefined : t('amount_must_be_greater_than_zero');
}
