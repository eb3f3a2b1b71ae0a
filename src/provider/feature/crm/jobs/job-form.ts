/*
 * Holds the state of the job form and the rules for saving it. begin turns a job into editable
 * values, JobForm checks them and turns them into the content for the server, and jobRecords ties
 * the form to the repository's calls. It also tells whether a job on the server matches content
 * that was sent, which it finds out by running that job through a JobForm of its own.
 */
import { clock } from '#/platform/clock';
import { ask, askForOne } from '#/shared/api/ask';
import { type CrmCustomer, CrmJob } from '#/shared/crm/crm-models';
import { readNumber } from '#/shared/money/read-amount';
import { isObject, many, text } from '#/shared/records/record';
import { addDays } from '#/shared/time/calendar';
import { writeWallClock } from '#/shared/time/write';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { type Content, type Records, saysSame } from '../crm-records';
import { PvCrmRepo } from '../pv-crm-repo';
import { lineToJson } from './lines';
import { PricedForm, pricesOf } from './priced-form';
import { typedNumber } from './typed-number';

export const nobody = { id: '', name: '' };

/**
 * Keeps only the three values that the form needs. Missing ones become empty text, so later code
 * can trim and compare them.
 */
const chosen = ({ id = '', name = '', address = '' }: CrmCustomer = {}) => ({ id, name, address });

/**
 * The starting values for a new job as well as an existing one. A job without a time is planned
 * for one day from now, and one without an address takes its customer's.
 */
const begin = (job: CrmJob) => ({
  ...pricesOf(job),
  customer: chosen(job.customer),
  /** Whether the customer is new, and is saved together with the job. */
  isNewCustomer: false,
  newCustomer: { name: '', phone: '', address: '' },
  title: job.title ?? '',
  scheduledAt: writeWallClock(job.scheduledAt ?? addDays(clock.now, 1)),
  minutes: typedNumber(job.durationMinutes),
  address: job.address || job.customer?.address || '',
  serviceman: { id: job.servicemanId ?? '', name: job.servicemanName ?? '' },
  note: job.note ?? '',
  customerNote: job.customerNote ?? '',
  sendConfirmation: false,
});
type Values = ReturnType<typeof begin>;

export class JobForm extends PricedForm<Values> {
  readonly isNew: boolean;
  readonly isDone: boolean;

  constructor(job: CrmJob) {
    super(begin(job));
    // Set once: a form for a new job stays new, even after an attempt to save it.
    this.isNew = !job.id;
    this.isDone = job.status === 'completed';
  }

  /** Changes the customer. The job's address follows the customer's, unless the user has typed another one. */
  writeCustomer(change: Partial<Pick<Values, 'customer' | 'isNewCustomer' | 'newCustomer'>>) {
    const { address } = this.values;
    // Has to be worked out before the write, because home changes with the customer. If the job's
    // address and the old home are both "Road 5", it moves to the new home. A typed "Office"
    // stays.
    const isAtHome = !address.trim() || address === this.home;
    this.write(change);
    if (isAtHome) this.write({ address: this.home });
  }

  choose(customer: CrmCustomer) {
    this.writeCustomer({ customer: chosen(customer) });
  }

  /**
   * Blank minutes count as 0 and are fine, while "1.5" or text that isn't a number is a problem.
   * The new customer's name matters only while isNewCustomer is set.
   */
  get problems() {
    const { title, isNewCustomer, newCustomer, minutes } = this.values;
    return {
      title: title.trim() ? undefined : t('crm_required'),
      newName: isNewCustomer && !newCustomer.name.trim() ? t('crm_required') : undefined,
      minutes: Number.isInteger(minutes.trim() ? readNumber(minutes) : 0) ? undefined : t('crm_not_a_number'),
    };
  }

  override get isComplete() {
    return super.isComplete && !Object.values(this.problems).some(Boolean);
  }

  /**
   * A new customer has no id yet but counts as one. Whether the name is filled in is left to
   * problems.
   */
  protected override get hasCustomer() {
    return this.values.isNewCustomer || super.hasCustomer;
  }

  /**
   * Sends either new_customer or customer_id, never both. save and isSame rely on this to tell the
   * two cases apart.
   */
  get content() {
    const { values, isNew } = this;
    const { name, phone, address } = values.newCustomer;
    return {
      ...(values.isNewCustomer
        ? { new_customer: { name: name.trim(), phone: phone.trim(), address: address.trim() } }
        : { customer_id: values.customer.id }),
      title: values.title.trim(),
      scheduled_at: values.scheduledAt,
      duration_minutes: readNumber(values.minutes) ?? null,
      address: values.address.trim(),
      serviceman_id: values.serviceman.id || null,
      // For each item, a job also stores which service or package of the catalogue it is. Invoices don't.
      items: values.lines.map((line) => ({
        crm_service_id: line.crmServiceId ?? null,
        crm_package_id: line.crmPackageId ?? null,
        ...lineToJson(line),
      })),
      ...this.priceContent,
      note: values.note.trim(),
      customer_note: values.customerNote.trim(),
      ...(isNew && { send_confirmation: values.sendConfirmation }),
    };
  }

  private get home() {
    const { isNewCustomer, newCustomer, customer } = this.values;
    return (isNewCustomer ? newCustomer : customer).address;
  }
}

export function jobRecords(): Records<CrmJob, JobForm> {
  const repo = find(PvCrmRepo);
  return {
    name: 'job',
    done: ['crm_job_created', 'crm_job_updated'],
    form: (job) => new JobForm(job),
    list: (sent) => ask(repo.getJobs({ search: text.read(sent?.title) ?? '', page: 1 }), many(CrmJob).read),
    get: (id) => askForOne(repo.getJob(id), CrmJob.read),
    save(known, { new_customer: someone, ...content }) {
      // If an earlier attempt has created the job, it has created the new customer too, so send that
      // customer's id.
      const customer = known ? { customer_id: known.customer?.id } : { new_customer: someone };
      // For an existing customer, content already has customer_id, and nothing is added.
      return repo.saveJob(known?.id, { ...content, ...(someone !== undefined && customer) });
    },
    remove: (id) => repo.deleteJob(id),
    isSame(job, { new_customer: someone, customer_id: id, ...content }) {
      const { customer_id, ...said }: Content = new JobForm(job).content;
      // A new customer's id isn't known to the sender, so the name is compared instead.
      const isFor = isObject(someone) ? job.customer?.name === someone.name : customer_id === id;
      // Compares the address stored with the job. The form would fill an empty one with the
      // customer's address and so see a difference that isn't there.
      return isFor && saysSame({ ...said, address: job.address }, content);
    },
    settled: { part: 'serviceman', by: ({ isDone }) => isDone, text: 'crm_job_done_meanwhile' },
  };
}
