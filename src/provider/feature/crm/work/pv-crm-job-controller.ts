import { ask, Refusal } from '#/shared/api/ask';
import { pageOf } from '#/shared/api/paged-list';
import { CrmCustomer, CrmJob } from '#/shared/crm/crm-models';
import { Draft } from '#/shared/form/draft';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { changeCrm } from '../crm-answer';
import { PvCrmRepo } from '../pv-crm-repo';
import { JobForm } from './job-form';

/** The jobs that are being written. They stay until they are saved, wherever the provider looks meanwhile. */
export class PvCrmJobController {
  private readonly repo = find(PvCrmRepo);
  private readonly drafts = new Map<string, Draft<JobForm>>();

  /** Of a job, or of a new one for this customer. */
  draftOf(id = '', customerId = '') {
    const key = id || `for ${customerId}`;
    const known = this.drafts.get(key);
    if (known) return known;
    const draft = new Draft(() => this.begin(id, customerId));
    this.drafts.set(key, draft);
    return draft;
  }

  /** Gives the job as it is saved; a new one may come back without its id. */
  async saveJob(draft: Draft<JobForm>) {
    let saved: CrmJob | undefined;
    await draft.save(async (form) => {
      saved = (await this.findSent(form)) ?? (form.mayBeThere ? undefined : await this.send(form));
      return saved !== undefined;
    });
    return saved;
  }

  private async begin(id: string, customerId: string) {
    if (id) {
      const job = await ask(this.repo.getJob(id), CrmJob.read);
      return job instanceof Refusal ? job : new JobForm(job);
    }
    const customer = customerId ? await ask(this.repo.getCustomer(customerId), CrmCustomer.read) : undefined;
    return customer instanceof Refusal ? customer : new JobForm({ customer });
  }

  private async send(form: JobForm) {
    const request = this.repo.saveJob(form.job.id, form.content);
    const answer = await changeCrm(request, form.isNew ? 'crm_job_created' : 'crm_job_updated');
    form.mayBeThere = form.isNew && (await request).isFailure;
    return answer && CrmJob.fromJson(answer.content);
  }

  /** What got no answer may have arrived, and must not be entered twice. */
  private async findSent(form: JobForm) {
    if (!form.mayBeThere) return undefined;
    const query = { search: form.title.trim(), page: 1 };
    const jobs = await ask(this.repo.getJobs(query), pageOf(CrmJob).read);
    if (jobs instanceof Refusal) {
      jobs.tell();
      return undefined;
    }
    form.mayBeThere = false;
    const job = jobs.data.find((one) => form.isThere(one));
    if (job) showMessage(t('crm_job_created'), { type: 'success', toast: true });
    return job;
  }
}
