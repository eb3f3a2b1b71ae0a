/*
 * Connects a growing list of reviews to `MoreList`, and supplies the rows, the placeholder and the
 * view for an empty list. Callers can replace the row; the default one shares a set of expanded
 * texts that lives in the view.
 */
import { observable } from 'mobx';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useState } from 'react';

import { SharedImages } from '#/shared/images/pictures';
import { type GrowingList, MoreList } from '#/ui/lists/more-list';
import { EmptyView } from '#/ui/status/empty-view';
import { Skeleton, Skeletons, TextSkeleton } from '#/ui/status/skeleton';
import { t } from '#/ui/texts';

import type { Review } from './review-model';
import { ServiceReviewItem } from './service-review-item';

interface ReviewsProps {
  list: GrowingList<Review>;
  /** Renders a review. If missing, the review is shown with the provider's reply. */
  row?: (review: Review) => ReactNode;
}

/** List of reviews that loads more at its end. */
export const ReviewsView = observer(function ReviewsView({ list, row }: ReviewsProps) {
  // The initializer function makes one set for the view's lifetime; a new set at each rendering
  // would collapse what the user has opened. As it's observable, rows that read it are rendered
  // again when it changes.
  const [opened] = useState(() => observable.set<string>());
  return (
    <MoreList
      list={list}
      gap={row ? 12 : 28}
      keyOf={({ id = '' }) => id}
      row={row ?? ((review) => <ServiceReviewItem review={review} opened={opened} />)}
      placeholder={<ReviewShimmer />}
      empty={<EmptyReviewWidget />}
    />
  );
});

export const EmptyReviewWidget = observer(function EmptyReviewWidget() {
  return <EmptyView picture={SharedImages.emptyReview} title={t('no_review_yet')} />;
});

/**
 * Imitates the default row, with a round picture, two short lines and the text, so that little
 * moves when the reviews arrive. `gap-7` matches that row's gap of 28.
 */
const ReviewShimmer = () => (
  <Skeletons count={4} className="flex flex-col gap-7">
    <div className="flex items-center gap-3">
      <Skeleton className="size-10 rounded-full" />
      <div className="flex-1">
        <TextSkeleton className="w-1/3" />
        <TextSkeleton className="text-small w-1/4" />
      </div>
    </div>
    <TextSkeleton className="mt-2" />
    <TextSkeleton className="w-4/5" />
  </Skeletons>
);
