import { when } from 'mobx';

import type { Answer } from '#/shared/api/answer';
import { askForOne } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { CrmInvoice, CrmJob } from '#/shared/crm/crm-models';
import { one, record } from '#/shared/records/record';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { t, type TextKey } from '#/ui/texts';

import { changeCrm } from '../crm-answer';
import { PvCrmRepo } from '../pv-crm-repo';

/** What the end of a job brings with it. */
const Ended = record({ invoice: one(CrmInvoice) });

/** A job for as long as its page is open. */
export class OpenJob {
  /** Null for one that is gone. */
  readonly job = new Load<CrmJob | null>();
  private readonly repo = find(PvCrmRepo);
  private isDeleted = false;

  constructor(readonly id: string) {}

  async load() {
    // Its page hears of its own deletion, too.
    if (!this.isDeleted) await this.job.from(() => askForOne(this.repo.getJob(this.id), CrmJob.read));
  }

  async setStatus(status: string) {
    const answer = await this.change(this.repo.setJobStatus(this.id, status), 'crm_status_updated');
    if (answer && status === 'completed' && Ended.fromJson(answer.content).invoice?.id)
      showMessage(t('crm_invoice_auto_created'), { type: 'success' });
    return Boolean(answer);
  }

  /** Without a serviceman it is nobody's any more. */
  async assign(servicemanId: string | null) {
    const done = servicemanId ? 'crm_serviceman_assigned' : 'crm_serviceman_unassigned';
    return Boolean(await this.change(this.repo.assignJob(this.id, servicemanId), done));
  }

  /** The id of the job's invoice, which is made when there is none. */
  async invoice() {
    const known = this.job.value?.invoice?.id;
    if (known) return known;
    const answer = await this.change(this.repo.invoiceFromJob(this.id));
    return answer && CrmInvoice.fromJson(answer.content).id;
  }

  async delete() {
    this.isDeleted = true;
    this.isDeleted = Boolean(await changeCrm(this.repo.deleteJob(this.id), 'crm_deleted'));
    return this.isDeleted;
  }

  /** Ends when the page shows what has become of the job: without an answer nobody knows before. */
  private async change(request: Promise<Answer>, done?: TextKey) {
    const answer = await changeCrm(request, done);
    if (!answer) void this.load();
    await when(() => !this.job.loading);
    return answer;
  }
}
