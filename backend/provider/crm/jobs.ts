/*
 * Plans a provider's jobs and moves them from step to step until they are completed or cancelled.
 * Creating and editing read the request through jobForm and customerIn, and the functions in
 * job-changes.ts then tell servicemen and customers what changed. Later status changes go through
 * stepJob, which returns the invoice that a completed job gets. Rows are changed in place, so
 * handlers must read old values, such as the former serviceman, before they assign new ones.
 */
import { ok, refuse, refuseField } from '../../answer.ts';
import type { Ask } from '../../ask.ts';
import { at, instant } from '../../clock.ts';
import { servicemanAccount } from '../../notify.ts';
import { invoiceView, jobView } from '../../records/crm.ts';
import { isFields, listOf, textOf } from '../../request.ts';
import { addJob, invoiceOf } from '../../rules/crm.ts';
import { Paths } from '../../service.ts';
import {
  jobSteps,
  type CrmCustomer,
  type CrmInvoice,
  type CrmJob,
  type CrmLine,
  type JobStatus,
  type Priced,
} from '../../tables/crm.ts';
import { found, joined, say } from '../../words.ts';
import { readCustomer } from './customers.ts';
import { callOff, changeOffer, isOver, removeJob, tellAssigned, tellServiceman } from './job-changes.ts';
import { mine, optional, own } from './own-rows.ts';

export const crmJobs = new Paths('/api/v1/provider/crm');
const { get, post, put, delete: remove } = crmJobs;

/**
 * Reads the priced part that jobs and invoices have in common. Rows without a name are dropped
 * rather than refused, but at least one must be left. A quantity of '3' becomes 3, while text that
 * isn't a number becomes 0. An unknown discount_type becomes null.
 */
export function pricedForm(ask: Ask): Priced {
  const items = listOf(ask.body.items).flatMap((item): CrmLine[] =>
    isFields(item) && textOf(item.name).trim() !== ''
      ? [
          {
            crm_service_id: textOf(item.crm_service_id) || null,
            crm_package_id: textOf(item.crm_package_id) || null,
            name: textOf(item.name),
            quantity: Number(item.quantity) || 0,
            unit_price: Number(item.unit_price) || 0,
          },
        ]
      : [],
  );
  if (items.length === 0) refuseField('items', say('অন্তত একটি সার্ভিস যোগ করুন', 'Add at least one item'));
  return {
    items,
    discount_type:
      (['none', 'flat', 'percent'] as const).find((one) => one === ask.text('discount_type')) ?? null,
    discount_value: ask.number('discount_value'),
    tax_percent: ask.number('tax_percent'),
  };
}

/** Returns the customer that a form has chosen, or creates the new one that it describes. */
function customerIn(ask: Ask): CrmCustomer {
  const given = ask.body.new_customer;
  // A customer_id wins if both are given. If neither is, the request fails for want of a
  // customer_id.
  if (ask.text('customer_id') !== '' || !isFields(given))
    return own(ask, ask.state.crmCustomers, ask.needed('customer_id'));
  // ask.with lets readCustomer read the nested fields as if they were the request's own, so its
  // duplicate check applies here as well.
  return ask.state.crmCustomers.add(readCustomer(ask.with(given)));
}

function jobForm(ask: Ask) {
  const scheduled_at = ask.needed('scheduled_at');
  if (Number.isNaN(instant(scheduled_at))) refuse(400, undefined, 'scheduled_at');
  const serviceman_id = optional(ask, 'serviceman_id');
  if (serviceman_id) checkServiceman(ask, serviceman_id);
  return {
    title: ask.needed('title'),
    scheduled_at,
    duration_minutes: ask.number('duration_minutes') || null,
    address: optional(ask, 'address'),
    serviceman_id,
    ...pricedForm(ask),
    note: optional(ask, 'note'),
    customer_note: optional(ask, 'customer_note'),
  };
}

const checkServiceman = (ask: Ask, id: string) => {
  const man = ask.state.servicemen.get(id);
  // An unknown id leaves man undefined, whose provider_id then differs from the business id, so
  // the same condition covers it.
  if (man?.provider_id !== ask.business.id || man.deleted_at) refuse(400, undefined, 'serviceman_id');
};

get('/jobs', (ask) => {
  const [status, search] = [ask.query('status'), ask.query('search')];
  const rows = mine(ask, ask.state.crmJobs).filter(
    (job) =>
      (status === '' || job.status === status) &&
      (search === '' ||
        found(search, job.title, job.job_no, ask.state.crmCustomers.get(job.customer_id)?.name ?? null)),
  );
  return ok(
    ask.page(
      rows.toSorted((one, other) => other.scheduled_at.localeCompare(one.scheduled_at)),
      (job) => jobView(ask.state, job),
      25,
    ),
  );
});

get('/jobs/calendar', (ask) => {
  const { state } = ask;
  const [from, to] = [ask.query('from'), ask.query('to')];
  // Both bounds include their day: a job at 18:00 on the last day still counts, since the time is
  // cut off before comparing. An empty bound is open.
  const during = (time: string) =>
    (from === '' || time.slice(0, 10) >= from) && (to === '' || time.slice(0, 10) <= to);
  const nameOf = (serviceman: string | null, status: string) => {
    const account = servicemanAccount(ask.backend, serviceman);
    // A serviceman whose account is switched off won't do his open jobs, so they show no name.
    const goes = account?.is_active === 1 || !['pending', 'accepted', 'processing'].includes(status);
    return account && goes ? joined(account.first_name, ' ', account.last_name) : null;
  };
  const jobs = mine(ask, state.crmJobs).map((job) => ({
    id: job.id,
    title: job.title,
    kind: 'crm_job',
    customer_name: state.crmCustomers.get(job.customer_id)?.name ?? null,
    status: job.status as string,
    serviceman_name: nameOf(job.serviceman_id, job.status),
    scheduled_at: job.scheduled_at,
  }));
  const { id } = ask.business;
  // Bookings take the same shape as jobs so that both can be sorted together, and kind tells them
  // apart.
  const bookings = state.bookings
    .all((one) => one.provider_id === id && !one.repeat)
    .map((one) => ({
      id: one.id,
      title: joined(one.lines[0]?.service_name ?? '', ` #${one.readable_id}`),
      kind: 'marketplace_booking',
      customer_name: one.address?.contact_person_name ?? null,
      status: one.booking_status as string,
      serviceman_name: nameOf(one.serviceman_id, one.booking_status),
      scheduled_at: one.service_schedule,
    }));
  return ok(
    [...jobs, ...bookings]
      .filter((item) => during(item.scheduled_at))
      .toSorted((one, other) => one.scheduled_at.localeCompare(other.scheduled_at)),
  );
});

get('/jobs/:id', (ask) => ok(jobView(ask.state, own(ask, ask.state.crmJobs))));

post('/jobs', (ask) => {
  // The form is checked before customerIn runs, because that may add a customer, who would stay
  // behind if the job were then refused.
  const form = jobForm(ask);
  const job = addJob(ask.backend, { provider_id: ask.business.id, customer_id: customerIn(ask).id, ...form });
  tellAssigned(ask, job);
  return ok(jobView(ask.state, job), 'default_store_200');
});

put('/jobs/:id', (ask) => {
  const job = own(ask, ask.state.crmJobs);
  // Read before the assignment below overwrites both, because they decide who is notified.
  const { serviceman_id: former, scheduled_at } = job;
  Object.assign(job, jobForm(ask), { customer_id: customerIn(ask).id });
  if (job.scheduled_at !== scheduled_at && !isOver(job)) {
    const title = say('কাজের সময় বদলেছে', 'The job has a new time');
    changeOffer(ask, job, { scheduled_at: job.scheduled_at }, title);
  }
  // A serviceman who keeps the job hears of the change. Otherwise tellAssigned informs the former
  // and the new one, and it sends nothing if the job is over.
  if (job.serviceman_id === former && !isOver(job))
    tellServiceman(ask, job, say('কাজে পরিবর্তন হয়েছে', 'A job has been changed'));
  else tellAssigned(ask, job, former);
  return ok(jobView(ask.state, job), 'default_update_200');
});

remove('/jobs/:id', (ask) => {
  removeJob(ask, own(ask, ask.state.crmJobs));
  return ok(null, 'default_delete_200');
});

/**
 * Sets a job's next status. A completed job gets an invoice. Servicemen may skip steps, providers may not.
 */
export function stepJob(ask: Ask, job: CrmJob, skips: boolean): CrmInvoice | null {
  const status = ask.text('status') as JobStatus;
  const steps: readonly string[] = jobSteps;
  const [from, to] = [steps.indexOf(job.status), steps.indexOf(status)];
  // indexOf gives -1 for a status outside jobSteps, which can't pass either test once from is 0 or
  // more. From index 1, a provider can move to 2 alone, a serviceman to 2 or beyond.
  const forward = from >= 0 && (skips ? to > from : to === from + 1);
  // A provider may cancel from any status but 'completed' and 'canceled'. This rule is closed to
  // servicemen.
  const ends = status === 'canceled' && job.status !== 'completed' && job.status !== 'canceled' && !skips;
  if (!forward && !ends) refuse(400, say('এই ধাপে যাওয়া যায় না', 'This step is not possible now'), 'status');
  job.status = status;
  job.status_logs.push({
    status,
    changed_by_type: skips ? 'provider-serviceman' : 'provider-admin',
    note: optional(ask, 'note'),
    created_at: at(ask.now),
  });
  return status === 'completed' ? invoiceOf(ask.backend, job) : null;
}

post('/jobs/:id/status', (ask) => {
  const job = own(ask, ask.state.crmJobs);
  const invoice = stepJob(ask, job, false);
  // stepJob itself notifies no one, so its caller has to call off a job that was just cancelled.
  if (job.status === 'canceled') callOff(ask, job);
  return ok({ invoice: invoice && invoiceView(ask.state, invoice, ask.origin) }, 'default_update_200');
});

post('/jobs/:id/assign', (ask) => {
  const job = own(ask, ask.state.crmJobs);
  const id = optional(ask, 'serviceman_id');
  if (id) checkServiceman(ask, id);
  // Read before the new id is stored, as tellAssigned compares the two and returns without a
  // notice when they match.
  const former = job.serviceman_id;
  job.serviceman_id = id;
  tellAssigned(ask, job, former);
  return ok(null, 'default_update_200');
});

post('/jobs/:id/invoice', (ask) =>
  ok(
    invoiceView(ask.state, invoiceOf(ask.backend, own(ask, ask.state.crmJobs)), ask.origin),
    'default_store_200',
  ),
);
