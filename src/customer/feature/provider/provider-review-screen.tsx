import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { ProgressCardWidget, ReviewCardWidget } from '#/shared/review/rating-summary';
import { ReviewsView } from '#/shared/review/reviews-view';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';

import { ProviderDetailsController } from './provider-details-controller';

/** What customers say about a provider. */
export default observer(function ProviderReviewScreen({ id = '' }: { id?: string }) {
  const [controller] = useState(() => new ProviderDetailsController(id));
  const { reviews } = controller;
  useEffect(() => void controller.getReviews(), [controller]);
  return (
    <Screen title={t('ratings_and_reviews')} onRefresh={() => controller.getReviews()}>
      {Boolean(reviews.items?.length) && (
        <div className="tablet:grid-cols-2 border-line mb-6 grid items-center gap-6 border-b pb-6">
          <ReviewCardWidget rating={reviews.rating} />
          <ProgressCardWidget rating={reviews.rating} />
        </div>
      )}
      <ReviewsView list={reviews} />
    </Screen>
  );
});
