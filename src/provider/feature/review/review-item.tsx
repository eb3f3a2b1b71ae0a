/*
 * Draws one review as a card, either among all reviews of the provider or on the page of one
 * service. The property named of makes the difference: with it the card names the booked variants,
 * without it the service. The link to the booking carries the class card-cover, while the time,
 * the tooltip and the reply button are raised with z-1 to stay within reach above it.
 */
import { TriangleAlert } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { configuration } from '#/provider/api/configuration';
import { bookingPage } from '#/provider/feature/booking/booking-page';
import { pages } from '#/provider/pages';
import { variantOf } from '#/shared/booking/variant';
import type { Review } from '#/shared/review/review-model';
import { Reviewer } from '#/shared/review/service-review-item';
import type { Service } from '#/shared/service/service-model';
import { readInstant } from '#/shared/time/read';
import { showDayAndTime } from '#/shared/time/show';
import { Button } from '#/ui/button';
import { navigator } from '#/ui/navigator';
import { PageLink } from '#/ui/page-link';
import { Tooltip } from '#/ui/panels/tooltip';
import { digits, t } from '#/ui/texts';

interface ReviewItemProps {
  review: Review;
  /**
   * The service on whose page the review is shown. The card then names the variants that the customer has
   * booked.
   */
  of?: Service;
}

export const ReviewItem = observer(function ReviewItem({ review, of }: ReviewItemProps) {
  // A review counts as switched off only if isActive is exactly false. It stays visible, but gets
  // a grey ground and a tooltip with the reason.
  const { id = '', readableId, serviceId = '', bookingId, reviewComment, reviewReply, isActive } = review;
  const { booking, service, updatedAt } = review;
  // A booking can hold lines of several services, and only those of the shown service count. With
  // two lines of service A and one of B, the page of A names two variants.
  const lines = of ? booking?.detail?.filter((line) => line.serviceId === of.id) : undefined;
  // Without lines this is undefined, and with no matching line it joins to an empty text. The ||
  // further down replaces both with the name of the service, which ?? would do only for undefined.
  const variants = lines?.map(({ variantKey }) => variantOf({ variantKey, service: of }));
  // Overruled by 'view' if the configuration forbids replies, since the button then only opens the
  // review for reading.
  const action = reviewReply ? 'edit_reply' : 'reply';
  // The comment and its button come together: without a comment neither is drawn. The comment's
  // element id links the two, as the button's about names it. The booking link prefers the id of
  // the loaded booking and falls back to the bookingId of the review.
  return (
    <article className={`card card-link p-4 ${isActive === false ? 'bg-disabled/10!' : ''}`}>
      <Reviewer
        review={review}
        written={
          <span className="text-small text-hint relative z-1 flex items-center gap-2 self-start">
            <span lang="en">{showDayAndTime(readInstant(updatedAt))}</span>
            {isActive === false && (
              <Tooltip text={t('admin_turn_off_this_review')}>
                <button
                  type="button"
                  aria-label={t('admin_turn_off_this_review')}
                  className="icon-button -m-3 size-11"
                >
                  <TriangleAlert size={18} className="text-secondary" />
                </button>
              </Tooltip>
            )}
          </span>
        }
      />
      <p className="mt-2 font-medium wrap-anywhere">{variants?.join(', ') || service?.name}</p>
      <p className="text-hint text-small">
        <PageLink to={bookingPage({ ...booking, id: booking?.id ?? bookingId })} className="card-cover">
          {t('booking')} #{digits(booking?.readableId ?? '')}
        </PageLink>
        {Boolean(readableId) && ` · ${t('review_id', { id: digits(readableId ?? '') })}`}
      </p>
      {reviewComment && (
        <div className="mt-2 flex items-end gap-3">
          <p id={`review-${id}`} className="line-clamp-2 min-w-0 flex-1 wrap-anywhere">
            {reviewComment}
          </p>
          <Button
            small
            look="outlined"
            about={`review-${id}`}
            className="relative z-1 shrink-0"
            onClick={() => navigator.to(pages.reviewReply({ id, serviceId }))}
          >
            {t(configuration().providerCanReplyReview === false ? 'view' : action)}
          </Button>
        </div>
      )}
    </article>
  );
});
