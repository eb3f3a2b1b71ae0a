/*
 * Lets the provider write or change the answer to one review. The draft opens through the
 * controller's `begin`, and its form holds both the review and the typed reply, so the header, the
 * fields and the footer button all read from one place. Until the form is there, the subtitle and
 * the button are absent, and a review that is gone leaves only an empty view. `WhyNot` explains
 * under the field why a reply can't be written.
 */
import { TriangleAlert } from 'lucide-react';
import { observable } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { configuration } from '#/provider/api/configuration';
import { Loaded } from '#/shared/api/loaded';
import { useDraft } from '#/shared/form/use-draft';
import { SharedImages } from '#/shared/images/pictures';
import type { Review } from '#/shared/review/review-model';
import { Comment } from '#/shared/review/service-review-item';
import { Button } from '#/ui/button';
import { TextField } from '#/ui/fields/text-field';
import { showMessage } from '#/ui/messages';
import { Picture } from '#/ui/pictures/picture';
import { Rating } from '#/ui/rating';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { digits, t } from '#/ui/texts';

import { PvReviewController } from './pv-review-controller';

interface ReviewReplyProps {
  id: string;
  serviceId: string;
}

export default observer(function ReviewReplyScreen({ id, serviceId }: ReviewReplyProps) {
  const reviews = find(PvReviewController);
  // The review's id is part of the key, so drafts of replies to different reviews stay apart.
  const draft = useDraft(`reply to ${id}`, () => reviews.begin(id, serviceId), { edits: true });
  const form = draft.form.value;
  const send = async () => {
    // A reply of spaces only trims to an empty string and stops here with a message, as does a
    // form that hasn't loaded yet.
    if (!form?.values.reply.trim()) return showMessage(t('please_write_a_reply'));
    // Send the form that `save` hands over, not the one from this render. The reload reads the
    // review again, and once it contains a reply, the button says `update_reply` instead of
    // `submit`.
    await draft.save(
      (newest) => reviews.replyReview(newest),
      () => draft.reload(),
    );
  };
  return (
    <Screen
      title={t('review_reply')}
      subtitle={form?.review.readableId && `#${digits(form.review.readableId)}`}
      footer={
        form && (
          <Button wide disabled={!form.isAllowed} onClick={send}>
            {t(form.review.reviewReply ? 'update_reply' : 'submit')}
          </Button>
        )
      }
    >
      {draft.isGone ? (
        <EmptyView picture={SharedImages.emptyReview} title={t('no_review_yet')} />
      ) : (
        <Loaded load={draft.form}>
          {(shown) => (
            <div className="flex flex-col gap-5">
              <AboutReview review={shown.review} />
              <TextField
                rows={4}
                label={t('your_reply')}
                placeholder={t('write_your_reply_here')}
                disabled={!shown.isAllowed || draft.busy}
                {...shown.field('reply')}
              />
              <WhyNot review={shown.review} />
            </div>
          )}
        </Loaded>
      )}
    </Screen>
  );
});

const AboutReview = observer(function AboutReview({ review }: { review: Review }) {
  // A missing rating counts as 0 and is shown as "0.0", because `toFixed(1)` keeps one decimal.
  const { service, booking, reviewRating = 0, reviewComment } = review;
  // Created once per mounted review, so that a new render doesn't replace the set that `Comment`
  // works with.
  const [opened] = useState(() => observable.set<string>());
  return (
    <section>
      <div className="flex gap-3">
        <Picture src={service?.thumbnailFullPath} alt="" className="size-17.5 rounded-lg" />
        <div className="min-w-0 flex-1">
          <h2 className="line-clamp-2 leading-[1.4] font-medium">{service?.name}</h2>
          <p className="text-hint text-small">
            {t('booking')} #{digits(booking?.readableId ?? '')}
          </p>
          <p className="text-small text-hint flex items-center gap-1.5">
            <Rating value={reviewRating} size={16} />
            {digits(reviewRating.toFixed(1))}
          </p>
        </div>
      </div>
      {reviewComment && (
        <Comment text={reviewComment} opened={opened} name="comment" lines={5} className="mt-4" />
      )}
    </section>
  );
});

const WhyNot = observer(function WhyNot({ review: { isActive } }: { review: Review }) {
  // Only an explicit `false` turns replies off, so a missing setting allows them. If the review is
  // inactive as well, the text about the setting wins.
  const isOff = configuration().providerCanReplyReview === false;
  if (!isOff && isActive !== false) return null;
  return (
    <p className="text-danger flex items-start gap-2">
      <TriangleAlert size={20} aria-hidden className="mt-0.5 shrink-0" />
      {t(
        isOff
          ? 'you_cant_reply_because_admin_turn_off_reply_option'
          : 'you_cant_reply_because_admin_turn_off_this_review',
      )}
    </p>
  );
});
