/*
 * Sends the provider's report requests. The public methods differ in path and page size, and
 * `getReport` turns each into a POST request with paging in the query and the filter in the body.
 */
import { PvApiClient } from '#/provider/api/api-client';
import { withQuery } from '#/shared/api/path';
import { find } from '#/ui/registry';

type Body = Readonly<Record<string, unknown>>;

export class PvReportRepo {
  private readonly apiClient = find(PvApiClient);

  getBookingReportData(page: number, body: Body) {
    return this.getReport('booking', page, body);
  }

  getTransactionReportData(page: number, body: Body) {
    return this.getReport('transaction', page, body);
  }

  getBusinessReportOverviewData(page: number, body: Body) {
    return this.getReport('business/overview', page, body, overviewSize);
  }

  getBusinessReportEarningData(page: number, body: Body) {
    return this.getReport('business/earning', page, body);
  }

  getBusinessReportExpenseData(page: number, body: Body) {
    return this.getReport('business/expense', page, body);
  }

  /**
   * The page number goes out unchanged as `offset`, so page 3 is `offset=3`, not 20 or 30.
   */
  private getReport(name: string, offset: number, body: Body, limit = 10) {
    return this.apiClient.readByPost(withQuery(`/api/v1/provider/report/${name}`, { limit, offset }), body);
  }
}

/**
 * `readOverview` compares the row count with this size: 20 rows mean another page may follow, 19
 * mean the end.
 */
export const overviewSize = 20;
