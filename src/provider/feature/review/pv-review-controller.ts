/*
 * Keeps the provider's reviews in one list and those of each service in a list of its own. For a
 * reply, begin fetches the review and wraps it in a form, and replyReview sends the form's text.
 * The method getReview serves both ends: it finds the review for the form and later tells whether
 * the reply is stored.
 */
import { configuration } from '#/provider/api/configuration';
import { askForOne, ReadFailure } from '#/shared/api/ask';
import { change, whether } from '#/shared/api/change';
import { Fields } from '#/shared/form/fields';
import { ReviewList } from '#/shared/review/review-list';
import { readReviews, type Review } from '#/shared/review/review-model';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { PvReviewRepo } from './pv-review-repo';

/** The customers' reviews of the provider, and the replies to them. */
export class PvReviewController {
  readonly reviews = new ReviewList();
  private readonly ofServices = new Map<string, ReviewList>();
  private readonly repo = find(PvReviewRepo);

  private get lists() {
    return [this.reviews, ...this.ofServices.values()];
  }

  getProviderReview() {
    return this.reviews.getReviews((page) => this.repo.getProviderReviewList(page));
  }

  /**
   * Creates the list on first use and returns the same one afterwards, so that getServiceReview
   * fills the very list that a page shows.
   */
  serviceReviews(serviceId: string) {
    const list = this.ofServices.get(serviceId) ?? new ReviewList();
    this.ofServices.set(serviceId, list);
    return list;
  }

  getServiceReview(serviceId: string) {
    return this.serviceReviews(serviceId).getReviews((page) =>
      this.repo.getServiceReviewList(serviceId, page),
    );
  }

  /** Finds a review in the lists that are already loaded. */
  known(reviewId: string) {
    // A list that isn't loaded has no items and is skipped. The provider's own list comes first,
    // so its copy wins over a service's.
    return this.lists.flatMap(({ items = [] }) => items).find(({ id }) => id === reviewId);
  }

  /**
   * Searches page by page. With 250 reviews at 100 a page, it takes three requests at most.
   */
  async getReview(reviewId: string, serviceId: string, page = 1): Promise<Review | ReadFailure | null> {
    // Set inside the callback and read after the await. If the callback doesn't run, it stays
    // false and the search ends.
    let hasMore = false;
    const review = await askForOne(this.repo.getServiceReviewList(serviceId, page), (content) => {
      const { data = [], lastPage = page } = readReviews(content) ?? {};
      // An empty page ends the search even if lastPage promises more, and a missing lastPage makes
      // the current page the last.
      hasMore = data.length > 0 && page < lastPage;
      return data.find(({ id }) => id === reviewId) ?? this.known(reviewId);
    });
    return !review && hasMore ? this.getReview(reviewId, serviceId, page + 1) : review;
  }

  /** Returns the form for the reply to a review, filled with the existing reply if there is one. */
  async begin(reviewId: string, serviceId: string) {
    const review = await this.getReview(reviewId, serviceId);
    // Passes null and a failure on unchanged, so that the caller can tell them apart.
    return review && !(review instanceof ReadFailure) ? new ReviewReplyForm(review) : review;
  }

  replyReview({ review: { id = '', serviceId = '', reviewReply }, values }: ReviewReplyForm) {
    // The same trimmed text is sent and compared in isDone. With the raw text, a trailing space
    // could make a stored reply look missing.
    const reply = values.reply.trim();
    return change(this.repo.replyReview(id, reply), {
      about: { review: {} },
      isDone: () => whether(this.getReview(id, serviceId), (now) => now?.reviewReply?.reply === reply),
      doneText: t(reviewReply ? 'reply_edit_successfully' : 'replied_successfully'),
    });
  }
}

export class ReviewReplyForm extends Fields<{ reply: string }> {
  constructor(readonly review: Review) {
    super({ reply: review.reviewReply?.reply ?? '' });
  }

  get isAllowed() {
    // Only an explicit false forbids the reply; a missing setting or flag allows it.
    return configuration().providerCanReplyReview !== false && this.review.isActive !== false;
  }
}
