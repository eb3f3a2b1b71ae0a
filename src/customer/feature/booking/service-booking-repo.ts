/*
 * Sends the requests for listing bookings and for booking again, and returns the answers unparsed,
 * so callers have to check and read them. For a rebooking, `rebookCheck` comes first and
 * `addRebookToServer` then fills the cart.
 */
import { ApiClient } from '#/customer/api/api-client';
import { withQuery } from '#/shared/api/path';
import { guestId } from '#/shared/session/guest-id';
import { find } from '#/ui/registry';

export class ServiceBookingRepo {
  private readonly apiClient = find(ApiClient);

  /**
   * `offset` is a page number, not a count of rows: the caller passes the page of its `PagedList`,
   * and each page has up to 10 bookings.
   */
  getBookingList(status: string, serviceType: string, offset: number) {
    return this.apiClient.getData(
      withQuery('/api/v1/customer/booking', {
        limit: 10,
        offset,
        booking_status: status,
        service_type: serviceType,
      }),
    );
  }

  getRebookingList() {
    return this.apiClient.getData('/api/v1/customer/booking/rebooking/list?limit=10&offset=1');
  }

  /** Asks whether the booked services are still available, and for the same price. */
  rebookCheck(bookingId: string) {
    return this.apiClient.readByPost('/api/v1/customer/rebooking-information?limit=100&offset=1', {
      booking_id: bookingId,
      guest_id: guestId(),
    });
  }

  /**
   * Changes the cart on the server only. The caller has to load the cart again afterwards to show
   * the new content.
   */
  addRebookToServer(bookingId: string) {
    return this.apiClient.postData('/api/v1/customer/rebook/cart-add', {
      booking_id: bookingId,
      guest_id: guestId(),
    });
  }
}
