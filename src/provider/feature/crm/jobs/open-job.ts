import { askForOne } from '#/shared/api/ask';
import { CrmInvoice, CrmJob } from '#/shared/crm/crm-models';
import { one, record } from '#/shared/records/record';
import { showMessage } from '#/ui/messages';
import { t } from '#/ui/texts';

import { OpenWork } from './open-work';

/** What the end of a job brings with it. */
const Ended = record({ invoice: one(CrmInvoice) });

export class OpenJob extends OpenWork<CrmJob> {
  protected ask() {
    return askForOne(this.repo.getJob(this.id), CrmJob.read);
  }

  async setStatus(status: string) {
    const answer = await this.change(this.repo.setJobStatus(this.id, status), 'crm_status_updated');
    if (answer && status === 'completed' && Ended.fromJson(answer.content).invoice?.id)
      showMessage(t('crm_invoice_auto_created'), { type: 'success' });
    return Boolean(answer) || this.record.value?.status === status;
  }

  /** Without a serviceman it is nobody's any more. */
  async assign(servicemanId: string | null) {
    const done = servicemanId ? 'crm_serviceman_assigned' : 'crm_serviceman_unassigned';
    await this.change(this.repo.assignJob(this.id, servicemanId), done);
  }

  /** The id of the job's invoice, which is made when there is none. */
  async invoice() {
    const known = this.record.value?.invoice?.id;
    if (known) return known;
    const answer = await this.change(this.repo.invoiceFromJob(this.id));
    return answer && CrmInvoice.fromJson(answer.content).id;
  }

  delete() {
    return this.remove(this.repo.deleteJob(this.id));
  }
}
