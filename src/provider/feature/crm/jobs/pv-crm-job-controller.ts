/*
 * Supplies what `WorkDrafts` needs to handle jobs: the form, the requests to the repo, the message
 * keys, and the test whether a job from the server equals the sent content.
 */
import { CrmJob } from '#/shared/crm/crm-models';
import { writeWallClock } from '#/shared/time/write';

import { type JobContent, JobForm } from './job-form';
import { WorkDrafts } from './work-drafts';

export class PvCrmJobController extends WorkDrafts<CrmJob, JobContent, JobForm> {
  protected readonly kind = 'job';
  protected readonly reader = CrmJob;
  protected readonly done = { created: 'crm_job_created', updated: 'crm_job_updated' } as const;

  protected begin(job: CrmJob) {
    return new JobForm(job);
  }

  protected get(id: string) {
    return this.repo.getJob(id);
  }

  /**
   * Searches by the title that was sent, which narrows the first page to likely matches.
   */
  protected list({ title }: JobContent) {
    return this.repo.getJobs({ search: title, page: 1 });
  }

  protected send(id: string | undefined, content: JobContent) {
    return this.repo.saveJob(id, content);
  }

  /**
   * A customer created along with the job has no id in the sent content, so the name is compared
   * instead. The time is compared as the text in which it was sent.
   */
  protected isSame({ title, scheduledAt, customer }: CrmJob, sent: JobContent) {
    return (
      title === sent.title &&
      scheduledAt !== undefined &&
      writeWallClock(scheduledAt) === sent.scheduled_at &&
      (sent.new_customer ? customer?.name === sent.new_customer.name : customer?.id === sent.customer_id)
    );
  }
}
