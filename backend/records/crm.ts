/*
 * Builds the API views of a business's CRM customers, jobs, invoices and follow-ups.
 * crmCustomerView merges CRM jobs with the bookings the same person placed with the business, and
 * the job and invoice views embed it. Invoice status and amounts come from the shared CRM rules,
 * which these views combine with stored fields.
 */
import { countedInvoice, figures, owedOf, paidOf, statusOf } from '../rules/crm.ts';
import type { State } from '../state.ts';
import type { CrmCustomer, CrmInvoice, CrmJob, FollowUp } from '../tables/crm.ts';
import { joined } from '../words.ts';
import { amounts } from './bookings.ts';
import { rounded, sum } from './money.ts';
import { servicemanView } from './people.ts';

/** Returns the bookings through Morvane that a business's CRM customer has placed with this business. */
export const marketplaceOf = (state: State, { user_id, provider_id }: CrmCustomer) =>
  user_id === null
    ? []
    : state.bookings.all(
        (one) => one.customer_id === user_id && one.provider_id === provider_id && !one.repeat,
      );

/**
 * If the customer is gone, the id stays and the name and phone are blank.
 */
export const followUpView = (state: State, row: FollowUp) => {
  const customer = state.crmCustomers.get(row.customer_id);
  return {
    id: row.id,
    customer_id: row.customer_id,
    customer: { id: row.customer_id, name: customer?.name ?? '', phone: customer?.phone ?? '' },
    due_at: row.due_at,
    channel: row.channel,
    note: row.note,
    done_at: row.done_at,
  };
};

export function crmCustomerView(state: State, customer: CrmCustomer) {
  const { provider_id: _, tag_ids, user_id, created_at: __, ...rest } = customer;
  const jobs = state.crmJobs.all((job) => job.customer_id === customer.id);
  // Invoices in any state but `open` count neither as spent nor as due.
  const invoices = state.crmInvoices.all((one) => one.customer_id === customer.id && one.state === 'open');
  // Each date of a series counts as a booking of its own here, because marketplaceOf leaves out
  // the series records.
  const bookings = marketplaceOf(state, customer);
  const finished = bookings.filter((one) => one.booking_status === 'completed');
  const done = jobs.filter((job) => job.status === 'completed');
  // Jobs and bookings are sorted together as text, so both times need the same format. Without any
  // completed work, last_service_at becomes null.
  const last = [...done.map((job) => job.scheduled_at), ...finished.map((one) => one.service_schedule)]
    .toSorted()
    .at(-1);
  // CRM jobs add to total_spent only through payments on their invoices, while completed bookings
  // add their full total. An open invoice with 60 paid out of 100 and a completed booking of 80
  // make 140.
  return {
    ...rest,
    stats: {
      last_service_at: last ?? null,
      total_jobs: jobs.length + bookings.length,
      completed_jobs: done.length + finished.length,
      total_spent: rounded(sum(invoices, paidOf) + sum(finished, (one) => amounts(state, one).total)),
      total_due: sum(invoices, owedOf),
    },
    tags: tag_ids.flatMap((id) => {
      // A tag that no longer exists is skipped, though the customer still holds its id.
      const tag = state.crmTags.get(id);
      return tag ? [{ id, name: tag.name, color: tag.color, is_default: tag.is_default }] : [];
    }),
    pinned_notes: state.crmNotes
      .all((note) => note.customer_id === customer.id && note.is_pinned)
      .map(({ id, body, type, is_pinned, created_at }) => ({ id, body, type, is_pinned, created_at })),
    upcoming_follow_ups: state.followUps
      .all((row) => row.customer_id === customer.id && row.done_at === null)
      .toSorted((one, other) => one.due_at.localeCompare(other.due_at))
      .map((row) => followUpView(state, row)),
    linked_user: user_id === null ? null : { id: user_id },
  };
}

/**
 * Works out the full statistics on each call, so a list of jobs or invoices scans the tables again
 * for every row.
 */
const customerById = (state: State, id: string) => {
  const customer = state.crmCustomers.get(id);
  return customer ? crmCustomerView(state, customer) : null;
};

export function jobView(state: State, job: CrmJob) {
  const man = state.servicemen.get(job.serviceman_id ?? '');
  const account = man && state.accounts.get(man.user_id);
  const invoice = countedInvoice(state, job);
  const { provider_id: _, customer_id, created_at: __, ...rest } = job;
  // figures is spread after the stored fields, so its amounts win where names are the same. A job
  // without a serviceman or counted invoice has null in those fields.
  return {
    ...rest,
    ...figures(job),
    customer: customerById(state, customer_id),
    serviceman_name: account ? joined(account.first_name, ' ', account.last_name) : null,
    serviceman: man ? servicemanView(state, man) : null,
    invoice: invoice
      ? {
          id: invoice.id,
          invoice_no: invoice.invoice_no,
          status: statusOf(invoice),
          total: figures(invoice).total,
        }
      : null,
  };
}

export function invoiceView(state: State, invoice: CrmInvoice, origin: string) {
  const amount = figures(invoice);
  const paid = paidOf(invoice);
  // The stored `state` is taken out because clients get the derived `status` instead. It needs
  // another name here, since `state` is already the parameter.
  const { provider_id: _, customer_id, state: __, created_at: ___, ...rest } = invoice;
  // A void invoice owes nothing, whatever was paid. Otherwise a total of 120 with 50 paid leaves
  // 70 due.
  return {
    ...rest,
    ...amount,
    customer: customerById(state, customer_id),
    paid_amount: paid,
    due_amount: invoice.state === 'void' ? 0 : rounded(amount.total - paid),
    status: statusOf(invoice),
    share_url: `${origin}/admin/crm/invoice/${invoice.id}`,
    print_url: `${origin}/admin/crm/invoice/${invoice.id}?print=1`,
  };
}
