import { observableRef } from 'mobx';

import { CrmCustomer, type CrmInvoice, type CrmJob } from '#/shared/crm/crm-models';
import { isObject, type RecordOf } from '#/shared/records/record';

import { changesSince } from '../kept-writing';
import { PriceDraft } from './price-draft';

/** A job or an invoice while it is written. */
export abstract class WorkForm<T extends CrmJob | CrmInvoice> {
  @observableRef accessor price = new PriceDraft({});
  @observableRef accessor customer: CrmCustomer | undefined;
  /** How a new one went out last. It may have arrived, though the app ended before the answer. */
  @observableRef accessor sent: object | undefined;
  private begun: object = {};

  constructor(
    /** The one to change; a new one has no id. */
    readonly record: T,
    private readonly reader: RecordOf<T>,
  ) {}

  /** As the server takes it. */
  abstract get content(): object;
  protected abstract fill(record: T): void;

  protected begin() {
    this.fill(this.record);
    this.begun = this.content;
  }

  get isNew() {
    return !this.record.id;
  }

  /** What of the content is no longer as it began. */
  get changed() {
    const subjects = new Set(Object.keys(changesSince(this.begun, this.content)).map(subjectOf));
    const all = Object.entries(this.content);
    return Object.fromEntries(all.filter(([key]) => subjects.has(subjectOf(key))));
  }

  /** All that a new start needs to go on with it. */
  get changes(): object {
    const { changed, sent, customer, isNew } = this;
    return { ...changed, sent, ...(isNew && customer && { customer: CrmCustomer.toJson(customer) }) };
  }

  restore(changes: unknown) {
    if (!isObject(changes)) return;
    this.sent = isObject(changes.sent) ? changes.sent : undefined;
    this.fill(this.reader.fromJson({ ...this.reader.toJson(this.record), ...this.sent, ...changes }));
  }
}

/** A discount's value says nothing without its kind. */
const subjectOf = (key: string) => (key.startsWith('discount_') ? 'discount' : key);
