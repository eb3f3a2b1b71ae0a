/*
 * Reads and sends the reviews of a booking. The class makes the requests in the server's field
 * names, and `askForReviews` turns the answer to the list request into `Service` records.
 */
import { ApiClient } from '#/customer/api/api-client';
import { ask } from '#/shared/api/ask';
import { withQuery } from '#/shared/api/path';
import { many } from '#/shared/records/record';
import { Service } from '#/shared/service/service-model';
import { find } from '#/ui/registry';

interface ReviewBody {
  bookingId: string;
  serviceId: string;
  comment: string;
  rating: number;
}

export class SubmitReviewRepo {
  private readonly apiClient = find(ApiClient);

  /**
   * Returns the client's result as it is. Callers that need records use `askForReviews`.
   */
  getReviewList(bookingId: string) {
    return this.apiClient.getData(withQuery('/api/v1/customer/review', { booking_id: bookingId }));
  }

  /**
   * The rating goes out as text, so 4 is sent as "4".
   */
  submitReview({ bookingId, serviceId, comment, rating }: ReviewBody) {
    return this.apiClient.postData('/api/v1/customer/review/submit', {
      booking_id: bookingId,
      service_id: serviceId,
      review_comment: comment,
      review_rating: String(rating),
    });
  }
}

/** Loads the services of a booking, each with the customer's review. */
export const askForReviews = (bookingId: string) =>
  ask(find(SubmitReviewRepo).getReviewList(bookingId), many(Service).read);
