/*
 * Shows a job post in full, together with the provider's own offer if there is one. `usePost`
 * loads both, and `PostPage` passes the loaded value to the footer and to the body, so neither has
 * to deal with a post that is absent. The own offer decides what the footer does: withdraw it, or
 * go on to the form for a new one. The offers of other providers open in a sheet, if the
 * configuration allows that.
 */
import { observer } from 'mobx-react-lite';

import { configuration } from '#/provider/api/configuration';
import { PvBusinessSubscriptionController } from '#/provider/feature/subscription/pv-business-subscription-controller';
import { pages } from '#/provider/pages';
import { PriceConverter } from '#/shared/money/price-converter';
import { PostSchedule } from '#/shared/post/post-schedule';
import { Button } from '#/ui/button';
import { Fact } from '#/ui/lists/fact';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { openOtherOffers } from './other-provider-offer-screen';
import { PostPage, usePost } from './post-page';
import { withdrawOffer } from './withdraw-offer';

export default observer(function CustomerPostDetailsScreen({ postId }: { postId: string }) {
  const post = usePost(postId);
  // Replaces this page with the form for an offer, so that "back" leads from the form to the list.
  const offer = () => {
    // If the subscription doesn't cover bidding, nothing is opened here and this page stays.
    if (find(PvBusinessSubscriptionController).mayUse('bidding'))
      navigator.replace(pages.placeOffer({ postId }));
  };
  // The post's `offer` is renamed to `own` in both callbacks, because `offer` is already the
  // function above. Both `null` and a missing offer lead to the button for a new offer. Sections
  // without content are left out: the box with price and note needs an own offer, and the
  // additional instructions need at least one entry.
  return (
    <PostPage
      post={post}
      footer={({ offer: own }) => (
        <div className="flex flex-col gap-2">
          {configuration().bidOffersVisibilityForProviders && (
            <Button look="soft" wide onClick={() => openOtherOffers(postId)}>
              {t('see_other_provider_offers')}
            </Button>
          )}
          {own ? (
            <Button look="outlined" wide onClick={() => withdrawOffer(postId)}>
              {t('withdraw_request')}
            </Button>
          ) : (
            <Button wide onClick={offer}>
              {t('place_your_offer')}
            </Button>
          )}
        </div>
      )}
    >
      {({ offer: own, bookingSchedule, serviceDescription, additionInstructions = [] }) => (
        <>
          {own && (
            <section className="bg-soft mb-4 rounded-xl p-3">
              <dl>
                <Fact name={t('offer_price')}>{PriceConverter.exactly(own.offeredPrice)}</Fact>
              </dl>
              {own.providerNote && (
                <p className="mt-1.5 wrap-anywhere whitespace-pre-line">{own.providerNote}</p>
              )}
            </section>
          )}
          <PostSchedule post={{ bookingSchedule }} />
          <h2 className="text-large mt-5 font-bold">{t('description')}</h2>
          <p className="mt-1.5 wrap-anywhere whitespace-pre-line">{serviceDescription}</p>
          {additionInstructions.length > 0 && (
            <>
              <h2 className="text-large mt-5 font-bold">{t('additional_instruction')}</h2>
              <ul className="mt-1.5 grid gap-2">
                {additionInstructions.map(({ id, details }) => (
                  <li key={id} className="card p-3 wrap-anywhere">
                    {details}
                  </li>
                ))}
              </ul>
            </>
          )}
        </>
      )}
    </PostPage>
  );
});
