/*
 * Shows a provider's rating summary above its reviews; both read the same `reviews` object, which
 * the controller fills.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { useFresh } from '#/shared/news/use-fresh';
import { RatingSummary } from '#/shared/review/rating-summary';
import { ReviewsView } from '#/shared/review/reviews-view';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';

import { ProviderDetailsController } from './provider-details-controller';

export default observer(function ProviderReviewScreen({ id = '' }: { id?: string }) {
  // The function passed to `useState` runs only for the first render, so later renders keep the
  // same controller and the reviews that it has loaded.
  const [controller] = useState(() => new ProviderDetailsController(id));
  const { reviews } = controller;
  useFresh(() => controller.getReviews(), ['review']);
  return (
    <Screen title={t('ratings_and_reviews')} onRefresh={() => controller.getReviews()}>
      {reviews.isRated && (
        <div className="border-line mb-6 border-b pb-6">
          <RatingSummary rating={reviews.rating} />
        </div>
      )}
      <ReviewsView list={reviews} />
    </Screen>
  );
});
