import { succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { askForOne, type Refusal } from '#/shared/api/ask';
import { news } from '#/shared/news/news';
import { ReviewList } from '#/shared/review/review-list';
import { readReviews, type Review } from '#/shared/review/review-model';
import { find } from '#/ui/registry';

import { PvReviewRepo } from './pv-review-repo';

/** What customers say about the provider's work. */
export class PvReviewController {
  readonly reviews = new ReviewList();
  private readonly ofServices = new Map<string, ReviewList>();
  private readonly repo = find(PvReviewRepo);
  private readonly stopHearing = news.on('review', () => {
    for (const list of this.lists) if (list.items) void list.refresh();
  });

  private get lists() {
    return [this.reviews, ...this.ofServices.values()];
  }

  getProviderReview() {
    return this.reviews.getReviews((page) => this.repo.getProviderReviewList(page));
  }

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

  /** A review that some list shows. */
  known(reviewId: string) {
    return this.lists.flatMap(({ items = [] }) => items).find(({ id }) => id === reviewId);
  }

  /** Null when there is no such review, or none any more. */
  async getReview(reviewId: string, serviceId: string, page = 1): Promise<Review | Refusal | null> {
    let hasMore = false;
    const review = await askForOne(this.repo.getServiceReviewList(serviceId, page), (content) => {
      const { data = [], lastPage = page } = readReviews(content) ?? {};
      hasMore = data.length > 0 && page < lastPage;
      return data.find(({ id }) => id === reviewId) ?? this.known(reviewId);
    });
    return !review && hasMore ? this.getReview(reviewId, serviceId, page + 1) : review;
  }

  /** False when the server didn't take it; the provider has been told. */
  async replyReview(reviewId: string, reply: string) {
    const answer = await this.repo.replyReview(reviewId, reply);
    const isDone = succeeded(answer);
    if (!isDone) ApiChecker.checkApi(answer);
    // An answer that got lost may have been a yes.
    if (isDone || answer.isFailure) news.tell('review', {});
    return isDone;
  }

  dispose() {
    this.stopHearing();
  }
}
