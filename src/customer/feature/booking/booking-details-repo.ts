import { ApiClient } from '#/customer/api/api-client';
import { path } from '#/shared/api/path';
import { find } from '#/ui/registry';

export class BookingDetailsRepo {
  private readonly apiClient = find(ApiClient);

  /** Loads any customer's booking by its number and the phone number that it was made with. */
  trackBookingDetails(number: string, phone: string) {
    return this.apiClient.readByPost(path`/api/v1/customer/booking/track/${number}`, { phone });
  }

  bookingCancel(id: string) {
    return this.apiClient.postData(path`/api/v1/customer/booking/status-update/${id}`, {
      booking_status: 'canceled',
      _method: 'put',
    });
  }

  subBookingCancel(id: string) {
    return this.apiClient.postData(path`/api/v1/customer/booking/single-repeat-cancel/${id}`, {});
  }
}
