import { observer } from 'mobx-react-lite';

import { configuration } from '#/provider/api/configuration';
import { PvBusinessSubscriptionController } from '#/provider/feature/subscription/pv-business-subscription-controller';
import { pages } from '#/provider/pages';
import { readWallClock } from '#/shared/time/read';
import { showDayAndTime } from '#/shared/time/show';
import { Button } from '#/ui/button';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { openOtherOffers } from './other-provider-offer-screen';
import { PostPage, usePost } from './post-page';

/** All that a customer says about a wish. */
export default observer(function CustomerPostDetailsScreen({ postId }: { postId: string }) {
  const post = usePost(postId);
  // The form takes this page's place, so that its way back leads to the list.
  const offer = () => {
    if (find(PvBusinessSubscriptionController).mayUse('bidding'))
      navigator.replace(pages.placeOffer({ postId }));
  };
  return (
    <PostPage
      post={post}
      footer={() => (
        <div className="flex flex-col gap-2">
          {configuration().bidOffersVisibilityForProviders && (
            <Button look="soft" wide onClick={() => openOtherOffers(postId)}>
              {t('see_other_provider_offers')}
            </Button>
          )}
          <Button wide onClick={offer}>
            {t('place_your_offer')}
          </Button>
        </div>
      )}
    >
      {({ bookingSchedule, serviceDescription, additionInstructions = [] }) => (
        <>
          <p lang="en" className="text-hint">
            {showDayAndTime(readWallClock(bookingSchedule))}
          </p>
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
