/*
 * Shows the checkout of one provider's offer on a single page: the requested work, time, place,
 * contact person, payment and terms. An `OfferCheckout` holds the state, and the screen ties it to
 * the layer by loading the offer, storing the draft on changes and disposing of it when the layer
 * yields its result. The frame passes the loaded deal to `questions`, which takes the post from
 * it.
 */
import { reaction } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { CartController } from '#/customer/feature/cart/cart-controller';
import { PaymentPage } from '#/customer/feature/payment/payment-page';
import { ServiceSchedule } from '#/customer/feature/schedule/service-schedule';
import { OfferNote } from '#/shared/post/bidder';
import { namesOf, type PostDetailsContent } from '#/shared/post/post-model';
import { useBackPress, useCovered, useLayer } from '#/ui/layer';
import { Expandable } from '#/ui/lists/expandable';
import { Picture } from '#/ui/pictures/picture';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { offerDraft } from './checkout-draft';
import { CheckoutFrame, Terms } from './checkout-frame';
import { OfferCheckout, type OfferIds } from './offer-checkout';
import { RequiredSection, Question } from './question';
import { ContactPerson, CustomerAddress } from './service-place';

/** Checkout for a provider's offer. */
export default observer(function CustomPostCheckoutScreen(ids: OfferIds) {
  const layer = useLayer();
  // The initializer runs once for each mounted screen, so later changes of `ids` would not reach
  // this checkout.
  const [checkout] = useState(() => new OfferCheckout(ids, layer));
  const { deal, schedule, visit, payment, missing } = checkout;
  useEffect(() => {
    // Load the cart because the server's response about it contains the wallet's balance.
    void find(CartController).getCartListFromServer();
    // Without `fireImmediately` the reaction skips the first draft and runs only on later changes.
    const stop = reaction(
      () => checkout.draft,
      (draft) => {
        // There can be no draft, and then what was stored earlier stays. The `missing` mark is
        // removed in either case.
        if (draft) offerDraft.keep(draft);
        // `missing` marks a section that the customer has left incomplete. This change may have completed it,
        // so remove the mark.
        checkout.missing = undefined;
      },
    );
    // Tied to the layer's result and not to the cleanup below, because disposing makes the next
    // opening ask for terms and payment again. An unmount by itself must not cause that.
    void layer.result.then(() => checkout.dispose());
    // Ends just the reaction; the checkout outlives this effect.
    return stop;
  }, [checkout, layer]);
  const isCovered = useCovered();
  // Also starts the first load, as the deal has neither a value nor a running request then. A
  // failed load does not rerun the effect, because `deal.loading` is not among its dependencies,
  // so failures cause no endless requests.
  useEffect(() => {
    // If another page opened while the offer was loading, the result was dropped, so load it again now.
    if (!isCovered && !deal.value && !deal.loading) void checkout.load();
  }, [checkout, deal, isCovered]);
  // Returning true swallows the back press while `proceed` runs. The function reads `isLoading` at
  // the moment of the press, which matters because that field is not observable.
  useBackPress(() => checkout.isLoading);

  return (
    <CheckoutFrame
      checkout={checkout}
      load={deal}
      questions={({ post }) => (
        <div className="grid grid-cols-1 gap-3">
          <CustomPostServiceInfo post={post} />
          <Question title={t('preferable_time')}>
            <ServiceSchedule schedule={schedule} />
          </Question>
          <Question title={t('getting_service_at')} missing={missing === 'contact'}>
            <div className="grid gap-2">
              <CustomerAddress visit={visit} ofPost={post.serviceAddress} />
              <ContactPerson visit={visit} />
            </div>
          </Question>
          <RequiredSection missing={missing === 'payment'} className="card p-4">
            <PaymentPage payment={payment} />
          </RequiredSection>
        </div>
      )}
    >
      <div className="mt-3 empty:hidden">
        <OfferNote note={deal.value?.note} />
      </div>
      <Terms checkout={checkout} />
    </CheckoutFrame>
  );
});

/** The work for which the customer has asked for offers: service, description and instructions. */
const CustomPostServiceInfo = observer(function CustomPostServiceInfo({
  post,
}: {
  post: PostDetailsContent;
}) {
  // A post may lack instructions, and the empty list then hides that part.
  const { service, serviceDescription, additionInstructions = [] } = post;
  const [name, kind] = namesOf(post);
  return (
    <section className="card px-4 pt-4 pb-1">
      <div className="flex items-center gap-3 pb-3">
        <Picture src={service?.thumbnailFullPath} alt="" className="size-16 rounded-lg" />
        <div className="min-w-0">
          <h2 className="text-large font-bold">{name}</h2>
          <p className="text-hint">{kind}</p>
        </div>
      </div>
      {serviceDescription && (
        <Expandable title={t('description')} className="border-line border-t">
          <p className="whitespace-pre-wrap">{serviceDescription}</p>
        </Expandable>
      )}
      {additionInstructions.length > 0 && (
        <Expandable title={t('additional_instruction')} className="border-line border-t">
          <ul className="list-disc ps-5">
            {additionInstructions.map(({ id, details }) => (
              <li key={id}>{details}</li>
            ))}
          </ul>
        </Expandable>
      )}
    </section>
  );
});
