import type { Answer } from '#/shared/api/answer';
import { path, withQuery } from '#/shared/api/path';
import { type DataSourceEnum, DataSyncRepo } from '#/shared/store/data-sync-repo';

const root = '/api/v1/serviceman/crm/jobs';

/** Loads the jobs and stores the responses, since there may be no network where the work is. */
export class SmCrmJobRepo extends DataSyncRepo {
  /** Loads the jobs with this status, or all jobs if `status` is missing. */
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
