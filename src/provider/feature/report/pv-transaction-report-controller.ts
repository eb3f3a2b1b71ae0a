/*
 * Sets up the transaction report as three tabs that differ in the `transaction_type` they send.
 * `ReportController` calls `tabsFor` again for each new filter, so a tab keeps one filter for life
 * and its later pages match its first.
 */
import { find } from '#/ui/registry';

import { PvReportRepo } from './pv-report-repo';
import { ReportController, ReportTab } from './report-controller';
import { bodyOf, type ReportFilter } from './report-filter';
import { AccountMovement, reportPage, TransactionReport } from './report-models';

/**
 * Rows come from `filtered_transactions`; zones and account totals come from the same response.
 */
const read = reportPage(TransactionReport, 'filtered_transactions', AccountMovement);

const tabsFor = (filter: ReportFilter) => {
  const repo = find(PvReportRepo);
  const tab = (transaction_type: string) =>
    new ReportTab(
      (page) => repo.getTransactionReportData(page, { transaction_type, ...bodyOf(filter) }),
      read,
    );
  return { all: tab('all'), debit: tab('debit'), credit: tab('credit') };
};

/** Report on the changes of the balances between Morvane and the provider. */
export class PvTransactionReportController extends ReportController<ReturnType<typeof tabsFor>> {
  constructor() {
    super(tabsFor, 'all');
  }
}
