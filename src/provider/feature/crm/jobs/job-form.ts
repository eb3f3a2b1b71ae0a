import { observable, observableRef } from 'mobx';

import { crmNow } from '#/shared/crm/crm-clock';
import { type CrmCustomer, CrmJob } from '#/shared/crm/crm-models';
import { readNumber } from '#/shared/money/read-amount';
import { flag, one, record, text } from '#/shared/records/record';
import { writeWallClock } from '#/shared/time/write';
import { t } from '#/ui/texts';

import { PriceDraft } from './price-draft';
import { typedNumber } from './typed-number';
import { WorkForm } from './work-form';

function tomorrow() {
  const time = crmNow();
  time.setDate(time.getDate() + 1);
  return time;
}

export type JobContent = JobForm['content'];

/** What only a new job is sent with. */
const WithNewJob = record({
  newCustomer: one(record({ name: text, phone: text, address: text })),
  sendConfirmation: flag,
});

/** A job while it is written. */
export class JobForm extends WorkForm<CrmJob> {
  /** Somebody who isn't in the book yet is written down with the job. */
  @observable accessor isNewCustomer = false;
  @observableRef accessor newCustomer = { name: '', phone: '', address: '' };
  @observable accessor title = '';
  @observableRef accessor scheduledAt = tomorrow();
  @observable accessor typedMinutes = '';
  @observableRef accessor serviceman: { id: string; name: string } | undefined;
  @observable accessor note = '';
  @observable accessor customerNote = '';
  @observable accessor sendConfirmation = false;
  /** Until somebody writes another one, the work is where the customer lives. */
  @observable private accessor ownAddress: string | undefined;

  constructor(job: CrmJob) {
    super(job, CrmJob);
    this.begin();
  }

  protected fill(job: CrmJob) {
    const { servicemanId, servicemanName, scheduledAt, durationMinutes, address } = job;
    this.price = new PriceDraft(job);
    this.customer = job.customer;
    this.title = job.title ?? '';
    if (scheduledAt) this.scheduledAt = scheduledAt;
    this.typedMinutes = typedNumber(durationMinutes);
    this.serviceman = servicemanId
      ? { id: servicemanId, name: servicemanName || t('crm_assigned') }
      : undefined;
    this.note = job.note ?? '';
    this.customerNote = job.customerNote ?? '';
    this.ownAddress = undefined;
    if (address && address !== this.address) this.ownAddress = address;
  }

  override get changes() {
    const { changed, serviceman } = this;
    return { ...super.changes, ...('serviceman_id' in changed && { serviceman_name: serviceman?.name }) };
  }

  override restore(changes: unknown) {
    const { newCustomer, sendConfirmation = false } = WithNewJob.fromJson(changes);
    this.isNewCustomer = newCustomer !== undefined;
    this.newCustomer = { ...this.newCustomer, ...newCustomer };
    this.sendConfirmation = sendConfirmation;
    super.restore(changes);
  }

  get address() {
    const { address = '' } = (this.isNewCustomer ? this.newCustomer : this.customer) ?? {};
    return this.ownAddress ?? address;
  }

  set address(address: string) {
    this.ownAddress = address;
  }

  choose(customer: CrmCustomer) {
    this.customer = customer;
    if (!this.ownAddress?.trim()) this.ownAddress = undefined;
  }

  get problems() {
    const minutes = this.typedMinutes.trim() ? readNumber(this.typedMinutes) : 0;
    return {
      title: this.title.trim() ? undefined : t('crm_required'),
      newName: this.isNewCustomer && !this.newCustomer.name.trim() ? t('crm_required') : undefined,
      minutes: Number.isInteger(minutes) ? undefined : t('crm_not_a_number'),
    };
  }

  get isComplete() {
    return this.price.isComplete && !Object.values(this.problems).some(Boolean);
  }

  /** What is missing besides what the fields say. */
  get missing() {
    if (!this.isNewCustomer && !this.customer?.id) return t('crm_choose_customer');
    return this.price.lines.all.length === 0 ? t('crm_items_required') : undefined;
  }

  get content() {
    const { isNewCustomer, newCustomer, price, isNew } = this;
    const newOne = {
      name: newCustomer.name.trim(),
      phone: newCustomer.phone.trim(),
      address: newCustomer.address.trim(),
    };
    return {
      ...(isNewCustomer && { new_customer: newOne }),
      ...(!isNewCustomer && { customer_id: this.customer?.id }),
      title: this.title.trim(),
      scheduled_at: writeWallClock(this.scheduledAt),
      duration_minutes: readNumber(this.typedMinutes) ?? null,
      address: this.address.trim(),
      serviceman_id: this.serviceman?.id ?? null,
      items: price.lines.all.map((line) => line.toJobJson()),
      ...price.toJson(),
      note: this.note.trim(),
      customer_note: this.customerNote.trim(),
      ...(isNew && { send_confirmation: this.sendConfirmation }),
    };
  }
}
