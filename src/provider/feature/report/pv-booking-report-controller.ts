/*
 * Connects the filter with the booking report: the filter becomes a request body, and a single
 * ReportTab requests pages with it and reads them through reportPage.
 */
import { find } from '#/ui/registry';

import { PvReportRepo } from './pv-report-repo';
import { ReportController, ReportTab } from './report-controller';
import { bodyOf, type ReportFilter } from './report-filter';
import { BookingReport, ReportedBooking, reportPage } from './report-models';

const read = reportPage(BookingReport, 'filtered_bookings', ReportedBooking);

const tabsFor = (filter: ReportFilter) => {
  const repo = find(PvReportRepo);
  // A filter without a status is sent as 'all'.
  const body = { booking_status: filter.status ?? 'all', ...bodyOf(filter) };
  return { bookings: new ReportTab((page) => repo.getBookingReportData(page, body), read) };
};

export class PvBookingReportController extends ReportController<ReturnType<typeof tabsFor>> {
  constructor() {
    super(tabsFor, 'bookings');
  }
}
