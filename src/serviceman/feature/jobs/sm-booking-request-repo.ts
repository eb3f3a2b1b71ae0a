/*
 * Asks the server for one page of the serviceman's bookings, filtered by status, through the
 * shared data-sync fetch.
 */
import { withQuery } from '#/shared/api/path';
import type { BookingStatus } from '#/shared/booking/booking-model';
import type { NameAtHand } from '#/shared/store/at-hand';
import { type DataSourceEnum, DataSyncRepo } from '#/shared/store/data-sync-repo';

export interface JobQuery {
  status: BookingStatus | 'all';
  pageSize: number;
  /** Storage key for a response that the first screen needs at once. */
  name?: NameAtHand;
}

export class SmBookingRequestRepo extends DataSyncRepo {
  getBookingList({ status, pageSize, name }: JobQuery, page: number, source: DataSourceEnum) {
    // `page` goes out as the offset without being multiplied: page 2 at a size of 10 sends limit
    // 10 and offset 2.
    const query = { limit: pageSize, offset: page, booking_status: status, service_type: 'all' };
    return this.fetchData(withQuery('/api/v1/serviceman/booking/list', query), source, name && { name });
  }
}
