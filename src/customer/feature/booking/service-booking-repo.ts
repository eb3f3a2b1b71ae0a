import { withQuery } from '#/shared/api/path';
import { guestId } from '#/shared/session/guest-id';
import { type DataSourceEnum, DataSyncRepo } from '#/shared/store/data-sync-repo';

export class ServiceBookingRepo extends DataSyncRepo {
  getBookingList(status: string, serviceType: string, offset: number, source: DataSourceEnum) {
    const query = { limit: 10, offset, booking_status: status, service_type: serviceType };
    return this.fetchData(withQuery('/api/v1/customer/booking', query), source);
  }

  getRebookingList() {
    return this.apiClient.getData('/api/v1/customer/booking/rebooking/list?limit=10&offset=1');
  }

  /** Whether what was booked can still be had, and for the same price. */
  rebookCheck(bookingId: string) {
    return this.apiClient.readByPost('/api/v1/customer/rebooking-information?limit=100&offset=1', {
      booking_id: bookingId,
      guest_id: guestId(),
    });
  }

  addRebookToServer(bookingId: string) {
    return this.apiClient.postData('/api/v1/customer/rebook/cart-add', {
      booking_id: bookingId,
      guest_id: guestId(),
    });
  }
}
