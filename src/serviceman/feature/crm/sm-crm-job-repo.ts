import type { Answer } from '#/shared/api/answer';
import { path, withQuery } from '#/shared/api/path';
import { type DataSourceEnum, DataSyncRepo } from '#/shared/store/data-sync-repo';

const root = '/api/v1/serviceman/crm/jobs';

/** Where the work is there may be no network: what was loaded last is kept. */
export class SmCrmJobRepo extends DataSyncRepo {
  /** Without a status all of them. */
  getJobs(page: number, status: string | undefined, source: DataSourceEnum) {
    const query = { limit: 25, offset: page, ...(status && { status }) };
    return this.fetchData(withQuery(root, query), source);
  }

  getJob(id: string, source: DataSourceEnum) {
    return this.fetchData(root + path`/${id}`, source);
  }

  setStatus(id: string, status: string): Promise<Answer> {
    return this.apiClient.postData(root + path`/${id}/status`, { status, note: null });
  }
}
