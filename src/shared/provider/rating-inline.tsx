/*
 * Shows a provider's average rating with the number of ratings, or a hint text if that number is
 * missing or below 1.
 */
import { observer } from 'mobx-react-lite';

import { RatingFigure } from '#/ui/rating';
import { t } from '#/ui/texts';

export const MvRatingInline = observer(function MvRatingInline({
  ratingCount = 0,
  avgRating = 0,
}: {
  ratingCount?: number | undefined;
  avgRating?: number | undefined;
}) {
  if (ratingCount < 1) return <span className="text-hint">{t('mv_provider_no_reviews')}</span>;
  return <RatingFigure value={avgRating} count={ratingCount} size={15} />;
});
