import { withQuery } from '#/shared/api/path';
import type { BookingStatus } from '#/shared/booking/booking-model';
import { type DataSourceEnum, DataSyncRepo } from '#/shared/store/data-sync-repo';

export type JobStatus = BookingStatus | 'all';

export class SmBookingRequestRepo extends DataSyncRepo {
  getBookingList(status: JobStatus, page: number, pageSize: number, source: DataSourceEnum) {
    const query = { limit: pageSize, offset: page, booking_status: status, service_type: 'all' };
    return this.fetchData(withQuery('/api/v1/serviceman/booking/list', query), source);
  }
}
