/*
 * Shows the provider's rating and reviews, both taken from one ReviewList in the controller. The
 * news hook and the manual refresh share the same loader, so they fill the same list.
 */
import { observer } from 'mobx-react-lite';

import { useFresh } from '#/shared/news/use-fresh';
import { RatingSummary } from '#/shared/review/rating-summary';
import { ReviewsView } from '#/shared/review/reviews-view';
import { Tooltip } from '#/ui/panels/tooltip';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';

import { PvReviewController } from './pv-review-controller';
import { ReviewItem } from './review-item';

export default observer(function ProviderReviewScreen() {
  const controller = find(PvReviewController);
  // The list object stays the same as long as the controller lives; only its contents change.
  const { reviews } = controller;
  // The topic 'review' is the one that replyReview names in its about field.
  useFresh(() => controller.getProviderReview(), ['review']);
  // The summary appears only once the list is rated, so without ratings the screen holds just the
  // list.
  return (
    <Screen
      title={t('what_customers_say')}
      cards
      width={720}
      onRefresh={() => controller.getProviderReview()}
    >
      {reviews.isRated && (
        <section className="card mb-3 p-4">
          <div className="mb-3 flex items-center gap-2">
            <h2 className="text-large font-medium">{t('your_review_rating')}</h2>
            <Tooltip text={t('avg_review_tooltip_hint_text')} />
          </div>
          <RatingSummary rating={reviews.rating} />
        </section>
      )}
      <ReviewsView list={reviews} row={(review) => <ReviewItem review={review} />} />
    </Screen>
  );
});
