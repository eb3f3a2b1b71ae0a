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

/** The steps that a serviceman takes, in their order. He may skip some. */
const steps = ['on_the_way', 'ongoing', 'completed'] as const;

/** What the serviceman can do next with a job. */
export function nextSteps({ status = 'pending' }: CrmJob): readonly string[] {
  return status === 'canceled' ? [] : steps.slice(steps.findIndex((step) => step === status) + 1);
}

const isToCome = ({ scheduledAt }: CrmJob) => Number(scheduledAt) > Number(clock.now);

/** Where the job is: its own address, or else the customer's. */
export const addressOf = ({ address, customer }: CrmJob) => address || customer?.address;

/** Opens the way there on a map. */
export function openWay(job: CrmJob) {
  if (!openOutside(directionsTo({ address: addressOf(job) }))) showMessage(t('crm_could_not_open'));
}

/** What his provider has asked the serviceman to do for customers of its own. */
export class SmCrmJobController {
  readonly list = new PagedList<CrmJob>();
  /** Only these; all without one. */
  @observable accessor status: string | undefined;
  private readonly repo = find(SmCrmJobRepo);

  /** Those that are still to be done, the next one first. */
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

  /** The server begins with the last day: all up to today are needed to know the next one. */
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

/** One of these jobs, for as long as its page is open. */
export class OpenCrmJob {
  /** Null for one that is gone, or no longer his. */
  readonly job = new Load<CrmJob | null>();
  private readonly repo = find(SmCrmJobRepo);

  constructor(private readonly id: string) {}

  load() {
    return this.job.from(
      DataSyncHelper.askForOne((source) => this.repo.getJob(this.id, source), CrmJob.read),
    );
  }

  /** False while it can be tried again. */
  async setStatus(status: string) {
    const now = () => askForOne(this.repo.getJob(this.id, 'client') as Promise<Answer>, CrmJob.read);
    const outcome = await changeCrm(this.repo.setStatus(this.id, status), {
      about: { crm: { id: this.id } },
      isDone: () => whether(now(), (job) => job?.status === status),
      doneText: t('crm_status_updated'),
    });
    // After a refusal the job may have moved on or be somebody else's: the page shows that before the question closes.
    await this.load();
    const { value } = this.job;
    return outcome !== false || !value || !nextSteps(value).includes(status);
  }
}
