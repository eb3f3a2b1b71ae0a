import { nameOf, type ServicemanModel } from '#/provider/feature/servicemen/serviceman-model';
import { askForOne } from '#/shared/api/ask';
import { whenDone } from '#/shared/api/change';
import { CrmInvoice, CrmJob } from '#/shared/crm/crm-models';
import { one, record } from '#/shared/records/record';
import { showMessage } from '#/ui/messages';
import { t } from '#/ui/texts';

import { deleteRecord } from '../crm-records';
import { jobRecords } from './job-form';
import { OpenRecord } from './open-record';

/** Response to completing a job. It contains the job's invoice if the server has just created one. */
const Ended = record({ invoice: one(CrmInvoice) });

export class OpenJob extends OpenRecord<CrmJob> {
  protected ask() {
    return askForOne(this.repo.getJob(this.id), CrmJob.read);
  }

  setStatus(status: string) {
    const request = this.repo.setJobStatus(this.id, status);
    const set = this.change(request, (now) => now?.status === status, 'crm_status_updated');
    return whenDone(set, async () => {
      if (status === 'completed' && Ended.fromJson((await request).content).invoice?.id)
        showMessage(t('crm_invoice_auto_created'), { type: 'success' });
    });
  }

  /** Gives the job to a serviceman. Without an argument, the job has no serviceman any more. */
  assign(serviceman?: ServicemanModel) {
    const { id = null } = serviceman ?? {};
    return this.change(
      this.repo.assignJob(this.id, id),
      (now) => (now?.servicemanId ?? null) === id,
      serviceman ? 'crm_serviceman_assigned' : 'crm_serviceman_unassigned',
      {
        subject: `serviceman of ${this.id}`,
        lostText: serviceman && t('serviceman_not_sent', { name: nameOf(serviceman) }),
      },
    );
  }

  /** Returns the id of the job's invoice. If the job has no invoice yet, this creates it. */
  async invoice() {
    const known = this.record.value?.invoice?.id;
    if (known) return known;
    await this.change(this.repo.invoiceFromJob(this.id), (now) => now?.invoice !== undefined);
    return this.record.value?.invoice?.id;
  }

  delete() {
    return deleteRecord(jobRecords(), this.id, 'crm_deleted');
  }
}
