/*
 * Turns the checkout's actions into calls of `ApiClient` and hands back the client's result
 * unchanged. Nothing is checked or cached here, so callers have to judge each answer themselves.
 */
import { ApiClient } from '#/customer/api/api-client';
import { base64url } from '#/shared/api/base64url';
import { path, withQuery } from '#/shared/api/path';
import { find } from '#/ui/registry';

interface OfflineProof {
  bookingId: string;
  methodId: string;
  /** The texts that the customer has typed, by the `fieldName` of each form field. */
  values: Readonly<Record<string, string>>;
  isPartial: boolean;
}

export class CheckoutRepo {
  private readonly apiClient = find(ApiClient);

  placeBookingRequest(body: Readonly<Record<string, unknown>>) {
    return this.apiClient.postData('/api/v1/customer/booking/request/send', body);
  }

  /** Accepts a provider's offer. The customer pays in cash. */
  acceptOffer(body: Readonly<Record<string, unknown>>) {
    // `body` is spread last, so a `_method` key in it would replace 'put'.
    return this.apiClient.postData('/api/v1/customer/post/bid/update-status', { _method: 'put', ...body });
  }

  /**
   * `CheckOutController` takes a successful answer as a free number, and the code `user_exist_400`
   * as one that is taken.
   */
  checkExistingUser(phone: string) {
    return this.apiClient.postData('/api/v1/user/check-existing-customer', { phone });
  }

  getDigitalPaymentResponse(transaction: string) {
    return this.apiClient.getData(
      withQuery('/api/v1/digital-payment-booking-response', { transaction_id: transaction }),
    );
  }

  getOfflinePaymentMethod() {
    return this.apiClient.getData('/api/v1/customer/offline-payment/methods?limit=100&offset=1');
  }

  submitOfflinePaymentData({ bookingId, methodId, values, isPartial }: OfflineProof) {
    // The values are wrapped in an array before encoding: `{ sender_number: '5' }` becomes
    // `[{"sender_number":"5"}]`, and that text is then passed to `base64url`.
    return this.apiClient.postData('/api/v1/customer/booking/store-offline-payment-data', {
      booking_id: bookingId,
      offline_payment_id: methodId,
      customer_information: base64url(JSON.stringify([values])),
      is_partial: isPartial ? 1 : 0,
    });
  }

  switchPaymentMethod(bookingId: string, method: string, isPartial: boolean) {
    // Both offline fields go out as null, so this call carries no transfer details.
    // `submitOfflinePaymentData` sends those.
    return this.apiClient.postData('/api/v1/customer/booking/switch-payment-method', {
      booking_id: bookingId,
      payment_method: method,
      offline_payment_id: null,
      customer_information: null,
      is_partial: isPartial ? 1 : 0,
    });
  }

  getPostDetails(postId: string, bidId: string) {
    return this.apiClient.getData(path`/api/v1/customer/post/details/${postId}?post_bid_id=${bidId}`);
  }
}
