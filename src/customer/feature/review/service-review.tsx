import { CircleCheck, Pencil } from 'lucide-react';
import { observable } from 'mobx';
import { observer } from 'mobx-react-lite';
import { type FormEvent, useState } from 'react';

import { succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { Comment, Reply } from '#/shared/review/service-review-item';
import type { Service } from '#/shared/service/service-model';
import { Button } from '#/ui/button';
import { Connector } from '#/ui/connector';
import { showMessage } from '#/ui/messages';
import { Rating, RatingField } from '#/ui/rating';
import { find } from '#/ui/registry';
import { TextField } from '#/ui/text-field';
import { t } from '#/ui/texts';

import { SubmitReviewRepo } from './submit-review-repo';

interface ServiceReviewProps {
  service: Service;
  bookingId: string;
  /** In which variations it was booked. */
  variants: string;
}

/** What the customer says of one service: the form at first, then the review, which can always be changed. */
export const ServiceReview = observer(function ServiceReview({
  service,
  bookingId,
  variants,
}: ServiceReviewProps) {
  const { id: serviceId = '', name = '', reviews = [] } = service;
  const [given] = reviews;
  const [rating, setRating] = useState(given?.reviewRating ?? 5);
  const [comment, setComment] = useState(given?.reviewComment ?? '');
  const [isEditable, setEditable] = useState(!given);
  const [busy, setBusy] = useState(false);
  const [opened] = useState(() => observable.set<string>());

  const submit = async (event: FormEvent) => {
    event.preventDefault();
    if (busy) return;
    setBusy(true);
    const answer = await find(SubmitReviewRepo).submitReview({ bookingId, serviceId, comment, rating });
    setBusy(false);
    if (!succeeded(answer)) return ApiChecker.checkApi(answer);
    setEditable(false);
    showMessage(t('review_submitted_successfully'), { type: 'success' });
  };

  const head = (
    <div className="min-w-0 flex-1">
      <h2 className="text-large font-bold wrap-anywhere">
        {name}
        {!isEditable && (
          <CircleCheck size={18} aria-hidden className="text-accent ms-1.5 inline align-[-3px]" />
        )}
      </h2>
      {variants && <p className="text-small text-hint">{variants}</p>}
    </div>
  );

  if (isEditable) {
    return (
      <form onSubmit={(event) => void submit(event)} className="card flex flex-col gap-4 p-4">
        {head}
        <RatingField label={name} value={rating} onChange={setRating} />
        <TextField
          hideLabel
          rows={4}
          label={t('write_your_review')}
          placeholder={t('write_your_review')}
          value={comment}
          onChange={setComment}
        />
        <Button type="submit" busy={busy} className="tablet:self-end">
          {t('submit_review')}
        </Button>
      </form>
    );
  }
  return (
    <article className="card p-4">
      <div className="flex items-start gap-3">
        {head}
        <button
          type="button"
          aria-label={`${t('edit_review')}: ${name}`}
          onClick={() => setEditable(true)}
          className="icon-button -me-2 -mt-2"
        >
          <Pencil size={19} />
        </button>
      </div>
      <Rating value={rating} size={22} className="mt-2" />
      {comment && <Comment text={comment} opened={opened} name="comment" className="mt-2" />}
      {given?.reviewReply?.reply && (
        <div className="mt-2 flex">
          <Connector turns className="ms-2 h-8" />
          <Reply reply={given.reviewReply} provider={undefined} opened={opened} />
        </div>
      )}
    </article>
  );
});
