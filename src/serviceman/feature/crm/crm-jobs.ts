import { computed, observable } from 'mobx';

import { clock } from '#/platform/clock';
import { openOutside } from '#/platform/links';
import type { Answer } from '#/shared/api/answer';
import { askForOne } from '#/shared/api/ask';
import { whether } from '#/shared/api/change';
import { Load } from '#/shared/api/load';
import { PagedList, pageOf } from '#/shared/api/paged-list';
import { directionsTo } from '#/shared/booking/service-place';
import { changeCrm } from '#/shared/crm/change-crm';
import { CrmJob } from '#/shared/crm/crm-models';
import { DataSyncHelper } from '#/shared/store/data-sync-helper';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { SmCrmJobRepo } from './sm-crm-job-repo';

/** Steps that a serviceman can report for a job, in their order. Steps may be skipped. */
const steps = ['on_the_way', 'ongoing', 'completed'] as const;

export function nextSteps({ status = 'pending' }: CrmJob): readonly string[] {
  return status === 'canceled' ? [] : steps.slice(steps.findIndex((step) => step === status) + 1);
}

const isToCome = ({ scheduledAt }: CrmJob) => Number(scheduledAt) > Number(clock.now);

export const addressOf = ({ address, customer }: CrmJob) => address || customer?.address;

/** Opens directions to the job on a map. */
export function openWay(job: CrmJob) {
  if (!openOutside(directionsTo({ address: addressOf(job) }))) showMessage(t('crm_could_not_open'));
}

/** Holds the serviceman's jobs for the provider's own customers. */
export class SmCrmJobController {
  readonly list = new PagedList<CrmJob>();
  /** Status by which the list is filtered; without one it shows all jobs. */
  @observable accessor status: string | undefined;
  private readonly repo = find(SmCrmJobRepo);

  /** Jobs that are still to be done, the next one first. Undefined until all of them have loaded. */
  @computed get ahead() {
    const { list } = this;
    const last = list.items?.at(-1);
    if (last && isToCome(last) && list.hasMore && !list.failed) return undefined;
    return list.items
      ?.filter((job) => nextSteps(job).length > 0)
      .toSorted((one, other) => Number(one.scheduledAt) - Number(other.scheduledAt));
  }

  load() {
    const { status } = this;
    return this.list.from((page, preview) =>
      DataSyncHelper.ask((source) => this.repo.getJobs(page, status, source), pageOf(CrmJob).read)(preview),
    );
  }

  /**
   * Loads all jobs from today on. The server begins with the latest day, so the next job may be on a later
   * page.
   */
  async loadAhead() {
    await this.load();
    await this.list.rest(isToCome);
  }

  filter(status: string | undefined) {
    this.status = status;
    this.list.clear();
    return this.load();
  }
}

/** Holds a job without a Morvane booking while its page is open. */
export class OpenCrmJob {
  /** Null if the job was deleted or given to somebody else. */
  readonly job = new Load<CrmJob | null>();
  private readonly repo = find(SmCrmJobRepo);

  constructor(private readonly id: string) {}

  load() {
    return this.job.from(
      DataSyncHelper.askForOne((source) => this.repo.getJob(this.id, source), CrmJob.read),
    );
  }

  /**
   * Changes the job's status. Returns false if this has failed and a retry makes sense. If a retry can't
   * help, such as for a deleted job, it returns true.
   */
  async setStatus(status: string) {
    const now = () => askForOne(this.repo.getJob(this.id, 'client') as Promise<Answer>, CrmJob.read);
    const outcome = await changeCrm(this.repo.setStatus(this.id, status), {
      about: { crm: { id: this.id } },
      isDone: () => whether(now(), (job) => job?.status === status),
      doneText: t('crm_status_updated'),
    });
    // Load the job again: if the change was refused, the job may have another status by now, or another
    // serviceman.
    await this.load();
    const { value } = this.job;
    return outcome !== false || !value || !nextSteps(value).includes(status);
  }
}
