/*
 * Shows the average with its stars and totals beside one bar for each number of stars. Both halves
 * take the same `rating` and replace a missing one by an empty object, so the summary can be
 * rendered before any rating has been loaded. The bars' widths are shares of the total count,
 * computed anew at each rendering.
 */
import { observer } from 'mobx-react-lite';

import { Rating as Stars } from '#/ui/rating';
import { digits, t } from '#/ui/texts';

import type { Rating } from './review-model';

/** Average rating, and how many ratings there are for each number of stars. */
export const RatingSummary = ({ rating }: SummaryProps) => (
  <div className="tablet:grid-cols-2 grid items-center gap-6">
    <ReviewCardWidget rating={rating} />
    <ProgressCardWidget rating={rating} />
  </div>
);

interface SummaryProps {
  rating: Rating | undefined;
}

/** Average rating, and the number of ratings and reviews. */
const ReviewCardWidget = observer(function ReviewCardWidget({ rating = {} }: SummaryProps) {
  // Without an average, the text is "0.0" and the stars get 0; an average of 4.5 is shown as
  // "4.50".
  const { averageRating, ratingCount = 0, reviewCount = 0 } = rating;
  return (
    <div className="text-center">
      <p className="text-[2.25rem] leading-tight font-bold">{digits(averageRating?.toFixed(2) ?? '0.0')}</p>
      <Stars value={averageRating ?? 0} size={20} className="mt-1" />
      <p className="text-hint text-small mt-1 flex flex-wrap justify-center gap-x-2.5">
        <span>{t('ratings_count', { count: ratingCount })}</span>
        <span>{t('reviews_count', { count: reviewCount })}</span>
      </p>
    </div>
  );
});

/**
 * The order here is the order of the bars. The number has to equal a group's `reviewRating`
 * exactly to find its total, and the second item is the key of the label's text.
 */
const levels = [
  [5, 'excellent'],
  [4, 'good'],
  [3, 'average'],
  [2, 'below_average'],
  [1, 'poor'],
] as const;

/** Bars that show the number of ratings from 5 stars to 1. */
const ProgressCardWidget = observer(function ProgressCardWidget({ rating = {} }: SummaryProps) {
  // `ratingCount` gets no default here, since the sum below replaces it when it's missing.
  const { ratingGroupCount = [], ratingCount } = rating;
  const totals = new Map(ratingGroupCount.map(({ reviewRating, total = 0 }) => [reviewRating, total]));
  // `||` also replaces a count of 0 by the sum. With 3 ratings of 5 stars, 1 of 4 stars and no
  // `ratingCount`, `all` is 4, and the bars are 75% and 25% wide.
  const all = ratingCount || [...totals.values()].reduce((sum, total) => sum + total, 0);
  return (
    <dl className="grid grid-cols-[auto_1fr_auto] items-center gap-x-3 gap-y-1.5">
      {levels.map(([level, text]) => {
        // Levels that the server left out still get a row, with 0. The width below is capped at
        // 100% in case a group's total exceeds `ratingCount`, and is 0% when `all` is 0, which
        // avoids dividing by zero.
        const total = totals.get(level) ?? 0;
        return (
          <div key={level} className="contents">
            <dt>{t(text)}</dt>
            <dd aria-hidden className="bg-line h-1.5 overflow-hidden rounded-full">
              <span
                className="bg-accent block h-full rounded-full"
                style={{ width: `${all > 0 ? Math.min(100, (total / all) * 100) : 0}%` }}
              />
            </dd>
            <dd className="text-hint text-small min-w-6 text-end">{digits(total)}</dd>
          </div>
        );
      })}
    </dl>
  );
});
