import { ask, askForOne } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { CrmCustomer, CrmFollowUp, CrmHistoryItem, CrmNote } from '#/shared/crm/crm-models';
import { PriceConverter } from '#/shared/money/price-converter';
import { many } from '#/shared/records/record';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { deleteRecord } from '../crm-records';
import { PvCrmRepo } from '../pv-crm-repo';
import { customerRecords } from './customer-form';

/** Holds all data about one customer while the customer's page is open. */
export class OpenCustomer {
  /** Null if the customer was deleted. */
  readonly customer = new Load<CrmCustomer | null>();
  readonly history = new Load<readonly CrmHistoryItem[]>();
  readonly notes = new Load<readonly CrmNote[]>();
  readonly followUps = new Load<readonly CrmFollowUp[]>();
  private readonly repo = find(PvCrmRepo);

  constructor(readonly id: string) {}

  async load() {
    const { id, repo } = this;
    await Promise.all([
      this.customer.from(() => askForOne(repo.getCustomer(id), CrmCustomer.read)),
      this.history.from(() => ask(repo.getHistory(id), many(CrmHistoryItem).read)),
      this.notes.from(() => ask(repo.getNotes(id), many(CrmNote).read)),
      this.followUps.from(() => ask(repo.getFollowUps({ customerId: id }), many(CrmFollowUp).read)),
    ]);
  }

  /** Notes to read before each job: the pinned ones, and all of the type "instruction". */
  get pinned(): readonly CrmNote[] {
    const first = this.customer.value?.pinnedNotes ?? [];
    const known = new Set(first.map(({ id }) => id));
    const more = (this.notes.value ?? []).filter(
      ({ id, type, isPinned }) => (isPinned || type === 'instruction') && !known.has(id),
    );
    return [...first, ...more];
  }

  /**
   * Texts for the question before the customer is deleted: how many jobs and invoices are deleted too, and
   * what the customer still owes.
   */
  get goesToo() {
    const count = (wanted: string) => this.history.value?.filter(({ type }) => type === wanted).length ?? 0;
    const [jobs, invoices] = [count('job'), count('invoice')];
    const due = this.customer.value?.stats?.totalDue ?? 0;
    return [
      ...(jobs + invoices > 0 ? [t('crm_goes_too', { jobs, invoices })] : []),
      ...(due > 0 ? [t('crm_still_owed', { sum: PriceConverter.exactly(due) })] : []),
    ];
  }

  delete() {
    return deleteRecord(customerRecords(), this.id, 'crm_deleted');
  }
}
