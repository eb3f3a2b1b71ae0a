/*
 * Shows one service of a booking either as a review form or as the finished review. The outer
 * component chooses between them from the service's first review and a local edit flag, and gives
 * both the same heading. The form fills a draft, sends it through the repo and, if the result has
 * to be checked, reads the booking's reviews again to compare them with what was sent. After a
 * successful save, the parent's data is reloaded first, and only then does the form give way to
 * the review.
 */
import { CircleCheck, Pencil } from 'lucide-react';
import { observable } from 'mobx';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useState } from 'react';

import { ReadFailure } from '#/shared/api/ask';
import { change, whether } from '#/shared/api/change';
import { Loaded } from '#/shared/api/loaded';
import { EarlierText } from '#/shared/form/earlier-text';
import { Fields } from '#/shared/form/fields';
import { useDraft } from '#/shared/form/use-draft';
import { Comment, Reply } from '#/shared/review/service-review-item';
import type { Service } from '#/shared/service/service-model';
import { Button } from '#/ui/button';
import { Form } from '#/ui/fields/form';
import { TextField } from '#/ui/fields/text-field';
import { Connector } from '#/ui/lists/connector';
import { Rating, RatingField } from '#/ui/rating';
import { find } from '#/ui/registry';
import { Skeleton } from '#/ui/status/skeleton';
import { t } from '#/ui/texts';

import { askForReviews, SubmitReviewRepo } from './submit-review-repo';

interface ServiceReviewProps {
  service: Service;
  bookingId: string;
  /** Names of the booked variations. */
  variants: string;
  /**
   * Awaited before the form closes, so it should settle only when the new `service` has arrived.
   */
  reload: () => Promise<unknown>;
}

/** The customer's review of one service: first the form, then the review with a button to edit it. */
export const ServiceReview = observer(function ServiceReview({
  service,
  bookingId,
  variants,
  reload,
}: ServiceReviewProps) {
  const { name = '', reviews: [given] = [] } = service;
  // The 5 here only matters for a stored review without a rating. The form has its own default in
  // `begin`.
  const { reviewRating = 5, reviewComment } = given ?? {};
  const [isEdited, setEdited] = useState(false);
  // Created once and kept between renders, because the comment and the reply share it. A new set
  // on each render would lose its entries.
  const [opened] = useState(() => observable.set<string>());
  // After the early return for the form, this constant also tells TypeScript that `given` exists,
  // so the article below can read it without a check.
  const isForm = !given || isEdited;
  const head = (
    <div className="min-w-0 flex-1">
      <h2 className="text-large font-bold wrap-anywhere">
        {name}
        {!isForm && <CircleCheck size={18} aria-hidden className="text-accent ms-1.5 inline align-[-3px]" />}
      </h2>
      {variants && <p className="text-small text-hint">{variants}</p>}
    </div>
  );
  if (isForm) {
    // The order matters when a review is edited: leaving the form before the reload is done would
    // show the old rating and comment for a moment.
    const onSent = async () => {
      await reload();
      setEdited(false);
    };
    return (
      <ReviewForm key={given?.id} service={service} bookingId={bookingId} onSent={onSent}>
        {head}
      </ReviewForm>
    );
  }
  return (
    <article className="card p-4">
      <div className="flex items-start gap-3">
        {head}
        <button
          type="button"
          aria-label={`${t('edit_review')}: ${name}`}
          onClick={() => setEdited(true)}
          className="icon-button -me-2 -mt-2"
        >
          <Pencil size={19} />
        </button>
      </div>
      <Rating value={reviewRating} size={22} className="mt-2" />
      {reviewComment && <Comment text={reviewComment} opened={opened} name="comment" className="mt-2" />}
      {given.reviewReply?.reply && (
        <div className="mt-2 flex">
          <Connector turns className="ms-2 h-8" />
          <Reply reply={given.reviewReply} provider={undefined} opened={opened} />
        </div>
      )}
    </article>
  );
});

interface ReviewFormProps extends Pick<ServiceReviewProps, 'service' | 'bookingId'> {
  onSent: () => Promise<unknown>;
  children: ReactNode;
}

type Said = Fields<{ rating: number; comment: string }>;

const ReviewForm = observer(function ReviewForm({ service, bookingId, onSent, children }: ReviewFormProps) {
  const { id: serviceId = '', name = '', reviews = [] } = service;
  // Decides whether the form starts from a stored review or from the defaults.
  const edits = reviews.length > 0;
  // Reads this service's review from the server. The result has three cases: the failure itself if
  // the reading failed, null if there is no review yet, or else the first review.
  const ask = async () => {
    const services = await askForReviews(bookingId);
    if (services instanceof ReadFailure) return services;
    return services.find(({ id }) => id === serviceId)?.reviews?.[0] ?? null;
  };
  // Makes the first content of the form. A new review needs no request and starts with 5 and an
  // empty comment. An edit starts from the review as the server has it now, not from the `service`
  // prop, which may be older. A failure is returned, not thrown.
  const begin = async () => {
    const given = edits ? await ask() : null;
    if (given instanceof ReadFailure) return given;
    return new Fields({ rating: given?.reviewRating ?? 5, comment: given?.reviewComment ?? '' });
  };
  // The name contains both ids, so the drafts of two services in the same booking have different
  // names.
  const draft = useDraft<Said>(`review ${bookingId} ${serviceId}`, begin, { edits });
  const submit = ({ values: { rating, comment } }: Said) =>
    change(find(SubmitReviewRepo).submitReview({ bookingId, serviceId, comment, rating }), {
      // Compares rating and comment with a fresh reading. A missing comment counts as empty: after
      // sending 4 and '', a review with rating 4 and no comment matches. Without a review, the
      // rating is undefined and nothing matches.
      isDone: () =>
        whether(ask(), (now) => now?.reviewRating === rating && (now.reviewComment ?? '') === comment),
      doneText: t('review_submitted_successfully'),
    });
  return (
    <Form send={() => draft.save(submit, onSent)} className="card flex flex-col gap-4 p-4">
      {children}
      <Loaded load={draft.form} placeholder={<Skeleton className="h-40" />}>
        {(said) => (
          <>
            <EarlierText draft={draft} />
            <RatingField label={name} {...said.field('rating')} />
            <TextField
              hideLabel
              rows={4}
              label={t('write_your_review')}
              placeholder={t('write_your_review')}
              {...said.field('comment')}
            />
            <Button type="submit" className="tablet:min-w-37.5 desktop:min-w-50 tablet:self-end">
              {t('submit_review')}
            </Button>
          </>
        )}
      </Loaded>
    </Form>
  );
});
