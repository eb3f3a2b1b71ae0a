/*
 * Sets up the three tabs of the business report, each with its own request to PvReportRepo and its
 * own reader for the response.
 */
import { find } from '#/ui/registry';

import { PvReportRepo } from './pv-report-repo';
import { ReportController, ReportTab } from './report-controller';
import { bodyOf, type ReportFilter } from './report-filter';
import {
  EarningReport,
  Expense,
  ExpenseReport,
  readOverview,
  ReportedBooking,
  reportPage,
} from './report-models';

const readEarning = reportPage(EarningReport, 'bookings', ReportedBooking);
const readExpense = reportPage(ExpenseReport, 'filtered_booking_amounts', Expense);

const tabsFor = (filter: ReportFilter) => {
  const repo = find(PvReportRepo);
  // The tabs share this body, so the same filter applies to all three.
  const body = bodyOf(filter);
  return {
    overview: new ReportTab((page) => repo.getBusinessReportOverviewData(page, body), readOverview),
    earning: new ReportTab((page) => repo.getBusinessReportEarningData(page, body), readEarning),
    expense: new ReportTab((page) => repo.getBusinessReportExpenseData(page, body), readExpense),
  };
};

/**
 * The type of the tabs is derived from tabsFor, so a tab added there is known here without another
 * declaration.
 */
export class PvBusinessReportController extends ReportController<ReturnType<typeof tabsFor>> {
  constructor() {
    super(tabsFor, 'overview');
  }
}
