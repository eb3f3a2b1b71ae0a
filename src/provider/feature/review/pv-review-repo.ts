/*
 * Builds the provider's review requests and returns the answers unread; PvReviewController turns
 * them into reviews.
 */
import { PvApiClient } from '#/provider/api/api-client';
import { path } from '#/shared/api/path';
import { find } from '#/ui/registry';

export class PvReviewRepo {
  private readonly apiClient = find(PvApiClient);

  /**
   * The offset is a page number that the controller counts from 1, not a number of reviews to
   * skip.
   */
  getProviderReviewList(offset: number) {
    return this.apiClient.getData(path`/api/v1/provider/review?offset=${offset}&limit=10`);
  }

  /**
   * Pages of 100 keep the requests few when getReview searches for a single review.
   */
  getServiceReviewList(serviceId: string, offset: number) {
    return this.apiClient.getData(
      path`/api/v1/provider/service/review/${serviceId}?offset=${offset}&limit=100&status=all`,
    );
  }

  /** Sends a reply to a review. It replaces an earlier reply. */
  replyReview(reviewId: string, replyContent: string) {
    return this.apiClient.postData('/api/v1/provider/review-reply', {
      reply_content: replyContent,
      review_id: reviewId,
    });
  }
}
