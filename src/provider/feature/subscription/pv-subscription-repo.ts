/*
 * Builds the provider's requests about plans under one root path and hands them to the API client.
 * The methods return what the client returns, unread, so callers such as the subscription
 * controller turn the answers into records and decide whether a change has worked.
 */
import { PvApiClient } from '#/provider/api/api-client';
import { withQuery } from '#/shared/api/path';
import { find } from '#/ui/registry';

const root = '/api/v1/provider/subscription';

/** Search for payments, either by text or by days such as "2025-01-31". */
export interface TransactionSearch {
  search?: string;
  start?: string;
  end?: string;
}

export class PvSubscriptionRepo {
  private readonly apiClient = find(PvApiClient);

  getSubscriptionPackageList() {
    return this.apiClient.getData(`${root}/package/list`);
  }

  getSubscriptionTransactionList(offset: number) {
    return this.apiClient.getData(withQuery(`${root}/transactions`, { limit: 10, offset }));
  }

  getSearchedSubscriptionTransactionList(
    offset: number,
    { search = '', start = '', end = '' }: TransactionSearch,
  ) {
    // The search uses the same path as the full list. Only the query tells them apart, with pages
    // of 50 instead of 10.
    const query = { limit: 50, offset, search, start_date: start, end_date: end };
    return this.apiClient.getData(withQuery(`${root}/transactions`, query));
  }

  /**
   * The action becomes the last part of the path, so "renew" posts to
   * /api/v1/provider/subscription/package/renew. Renaming a PlanAction therefore changes the URL.
   */
  renewOrShiftSubscription(body: Readonly<Record<string, string>>, action: PlanAction) {
    return this.apiClient.postData(`${root}/package/${action}`, body);
  }

  cancelSubscription(packageId: string) {
    return this.apiClient.postData(`${root}/package/cancel`, { package_id: packageId });
  }
}

/** Kinds of changes to a plan, as the URLs of the requests name them. */
export type PlanAction = 'purchase' | 'renew' | 'shift' | 'commission';
