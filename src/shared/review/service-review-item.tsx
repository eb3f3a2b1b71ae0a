/*
 * Renders one review: header, comment and, on request, the provider's reply. What is expanded is
 * kept in the `opened` set that the caller passes in, so a row that is removed and rendered again
 * looks as it did before. `ServiceReviewItem` decides whether the reply is visible, while
 * `Comment` uses the same set to expand single texts. The header and the reply are exported too,
 * and can be used apart from the whole item.
 */
import type { ObservableSet } from 'mobx';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { capitalised } from '#/shared/form/string-parser';
import { SharedImages } from '#/shared/images/pictures';
import type { ProviderData } from '#/shared/provider/provider-model';
import { side } from '#/shared/side/side';
import { readInstant } from '#/shared/time/read';
import { showDay } from '#/shared/time/show';
import { ClippedText } from '#/ui/clipped-text';
import { Connector } from '#/ui/lists/connector';
import { PageLink } from '#/ui/page-link';
import { Picture } from '#/ui/pictures/picture';
import { Rating } from '#/ui/rating';
import { digits, t } from '#/ui/texts';

import type { Review, ReviewReply } from './review-model';

interface ReviewProps {
  review: Review;
  /**
   * Keys of the texts and replies that the user has expanded. The rows can't keep them, because the list
   * removes rows that are far from the visible part.
   */
  opened: ObservableSet<string>;
}

/** Customer's review, with the provider's reply. */
export const ServiceReviewItem = observer(function ServiceReviewItem({ review, opened }: ReviewProps) {
  // Prefixes keep the keys in `opened` apart: for a review with id 7, "comment 7" expands its text
  // and "reply 7" reveals the reply. The reply's own text uses "answer" and the reply's id.
  // Nothing here removes a "reply" key, so a revealed reply stays visible and its button doesn't
  // return.
  const { id = '', provider, reviewComment, reviewReply, updatedAt } = review;
  return (
    <article>
      <Reviewer review={review} written={<WrittenAt text={updatedAt} />} />
      {reviewComment && (
        <Comment text={reviewComment} opened={opened} name={`comment ${id}`} className="mt-2" />
      )}
      {reviewReply && !opened.has(`reply ${id}`) && (
        <button type="button" className="link min-h-11" onClick={() => opened.add(`reply ${id}`)}>
          {t('view_reply')}
        </button>
      )}
      {reviewReply && opened.has(`reply ${id}`) && (
        <div className="mt-2 flex">
          <Connector turns className="ms-2 h-8" />
          <Reply reply={reviewReply} provider={provider} opened={opened} />
        </div>
      )}
    </article>
  );
});

/**
 * The date comes as a finished element, so the header only places it and whoever renders the
 * header chooses its format.
 */
interface ReviewerProps {
  review: Review;
  /** Date of the review. */
  written: ReactNode;
}

/** Header of a review: the customer and the stars. */
export const Reviewer = observer(function Reviewer({ review, written }: ReviewerProps) {
  // A missing customer is replaced by a notice, while a customer without names gets a blank
  // heading. The stars depend on `undefined` and not on truthiness, so a rating of 0 would still
  // be shown, as "0.0"; 4 becomes "4.0".
  const { customer, reviewRating } = review;
  return (
    <header className="flex items-center gap-3">
      <Picture
        src={customer?.profileImageFullPath}
        alt=""
        placeholder={SharedImages.userPlaceHolder}
        className="size-10 rounded-full"
      />
      {/* With large letters the date moves below the name, which would have no room beside it. */}
      <div className="flex min-w-0 flex-1 flex-wrap items-center gap-x-3">
        <div className="min-w-[6em] flex-1">
          <h3 className="truncate font-medium">
            {customer
              ? `${customer.firstName ?? ''} ${customer.lastName ?? ''}`
              : t('customer_not_available')}
          </h3>
          {reviewRating !== undefined && (
            <p className="text-small text-hint flex items-center gap-1.5">
              <Rating value={reviewRating} size={16} />
              {digits(reviewRating.toFixed(1))}
            </p>
          )}
        </div>
        {written}
      </div>
    </header>
  );
});

interface ReplyProps {
  reply: ReviewReply;
  provider: ProviderData | undefined;
  opened: ObservableSet<string>;
}

export const Reply = observer(function Reply({ reply, provider, opened }: ReplyProps) {
  // Needs both a provider with an id and a side of the app that has provider pages. If either is
  // missing, `page` is falsy, and the reply appears without the provider's name and link.
  const page = provider?.id && side().links.provider?.(provider.id);
  return (
    <div className="bg-accent/7 mt-2 min-w-0 flex-1 rounded-xl p-3">
      <div className="flex items-start gap-2">
        <p className="min-w-0 flex-1 font-medium">
          {t('replied_by_provider')}
          {page && (
            <PageLink to={page} className="link text-small block truncate font-normal">
              {provider.companyName}
            </PageLink>
          )}
        </p>
        <WrittenAt text={reply.updatedAt} />
      </div>
      <Comment text={reply.reply ?? ''} opened={opened} name={`answer ${reply.id}`} className="mt-1" />
    </div>
  );
});

interface CommentProps {
  text: string;
  opened: ObservableSet<string>;
  /** Key under which the list remembers whether this text is expanded. */
  name: string;
  /**
   * Passed on to `ClippedText` as it is; the uses in `ServiceReviewItem` and `Reply` leave it
   * undefined.
   */
  lines?: number;
  className: string;
}

/**
 * Holds no state of its own: `ClippedText` is told whether it's open, and toggling adds or deletes
 * `name` in the shared set. Two texts with the same `name` would therefore open and close
 * together.
 */
export const Comment = observer(function Comment({ text, opened, name, lines, className }: CommentProps) {
  // Reading the set during rendering is what makes the observer render again after a toggle.
  const open = opened.has(name);
  return (
    <ClippedText
      open={open}
      onToggle={() => (open ? opened.delete(name) : opened.add(name))}
      lines={lines}
      className={className}
    >
      {capitalised(text)}
    </ClippedText>
  );
});

/**
 * Puts the server's text unchanged into `dateTime` for machines, and shows the day parsed from it.
 * `shrink-0` keeps a long name beside it from squeezing the date.
 */
const WrittenAt = observer(function WrittenAt({ text }: { text: string | undefined }) {
  return (
    <time lang="en" dateTime={text} className="text-small text-hint shrink-0">
      {showDay(readInstant(text))}
    </time>
  );
});
