/*
 * Creates a business's CRM customers, jobs and invoices and calculates what they cost. The records
 * hold items, discount and tax rate but no total: `figures` derives it on each call, and the
 * amount due and the payment status follow from it and the payments. An accepted path from chat
 * runs through `jobFromOffer`, which finds or creates the customer and then adds the job.
 * `invoiceOf` carries a job's prices over to an invoice.
 */
import type { Backend } from '../backend.ts';
import { at, day, instant, wall } from '../clock.ts';
import { rounded, sum } from '../records/money.ts';
import { newId, phoneDigits, type Account, type State } from '../state.ts';
import type { Offer } from '../tables/chat.ts';
import type { CrmCustomer, CrmInvoice, CrmJob, Priced } from '../tables/crm.ts';
import { joined, type Text } from '../words.ts';

/** Calculates the costs of a job or an invoice. */
export function figures({ items, discount_type, discount_value, tax_percent }: Priced) {
  // Only the results are rounded, as in the app's form, or the two totals could differ.
  const subtotal = items.reduce((total, item) => total + item.quantity * item.unit_price, 0);
  // For example, 2 × 500 and 1 × 250 give 1250. With 10 percent off, the discount is 125, and 5
  // percent tax on the remaining 1125 is 56.25, so the total is 1181.25 before rounding.
  const off =
    discount_type === 'percent'
      ? (subtotal * discount_value) / 100
      : discount_type === 'flat'
        ? discount_value
        : 0;
  // The discount can't exceed the subtotal: a flat 300 on items for 200 takes off 200. Otherwise
  // the tax and the total would become negative.
  const discount = Math.min(off, subtotal);
  const tax = ((subtotal - discount) * tax_percent) / 100;
  return {
    subtotal: rounded(subtotal),
    discount_type,
    discount_value,
    discount_amount: rounded(discount),
    tax_percent,
    tax_amount: rounded(tax),
    total: rounded(subtotal - discount + tax),
  };
}

export const paidOf = (invoice: CrmInvoice) => sum(invoice.payments, (payment) => payment.amount);

/** Returns what is still due on an invoice. An overpaid invoice counts as 0 in the sum of all dues. */
export const owedOf = (invoice: CrmInvoice) => Math.max(0, rounded(figures(invoice).total - paidOf(invoice)));

/**
 * A stored state other than 'open' wins over the payments. An open invoice for 1000 is 'partial'
 * with 400 paid and 'paid' from 1000 on. With nothing paid it is 'unpaid', even if its total is 0.
 */
export function statusOf(invoice: CrmInvoice) {
  if (invoice.state !== 'open') return invoice.state;
  const paid = paidOf(invoice);
  if (paid <= 0) return 'unpaid';
  return paid >= figures(invoice).total ? 'paid' : 'partial';
}

/** Finds or creates a business's CRM customer for a Morvane account. */
export function customerFor(
  { state, now }: Backend,
  provider_id: string,
  account: Account,
  source: CrmCustomer['source'],
  address: Text | null = null,
) {
  // The phone is compared as well as the account, so a customer whom the business already has
  // without a linked account is found instead of added twice.
  const phone = phoneDigits(account.phone);
  const known = state.crmCustomers.first(
    (one) =>
      one.provider_id === provider_id && (one.user_id === account.id || phoneDigits(one.phone) === phone),
  );
  // A known customer is returned unchanged: `source`, `address` and the account's id are used only
  // for a new one.
  if (known) return { customer: known, created: false };
  const customer = state.crmCustomers.add({
    id: newId(),
    provider_id,
    name: joined(account.first_name, ' ', account.last_name),
    phone: account.phone,
    email: account.email || null,
    address,
    area: null,
    company_name: null,
    customer_type: 'normal',
    stage: 'customer',
    source,
    lead_status: null,
    tag_ids: [],
    user_id: account.id,
    created_at: at(now()),
  });
  return { customer, created: true };
}

/** Returns the next number for a business's job or invoice, such as "J-1001". */
const numbered = (letter: string, known: string[]) =>
  `${letter}-${String(Math.max(1000, ...known.map((number) => Number(number.slice(letter.length + 1)))) + 1)}`;

export function addJob(
  { state, now }: Backend,
  job: Pick<CrmJob, 'provider_id' | 'title' | 'customer_id' | 'scheduled_at' | 'items'> & Partial<CrmJob>,
): CrmJob {
  const time = at(now());
  // A lead becomes a customer with the first job.
  const customer = state.crmCustomers.get(job.customer_id);
  // Both fields change together on the stored customer. Customers at another stage stay as they
  // are.
  if (customer?.stage === 'lead') Object.assign(customer, { stage: 'customer', lead_status: 'won' });
  // The number is one above the highest of this business: after J-1007 comes J-1008, and the first
  // is J-1001. `...job` comes last, so the caller's values replace the defaults. A caller that
  // passes another `status` must pass `status_logs` too, because the default log says 'pending'.
  return state.crmJobs.add({
    id: newId(),
    job_no: numbered(
      'J',
      state.crmJobs.all((one) => one.provider_id === job.provider_id).map((one) => one.job_no),
    ),
    status: 'pending',
    duration_minutes: null,
    address: null,
    serviceman_id: null,
    source: 'manual',
    discount_type: null,
    discount_value: 0,
    tax_percent: 0,
    note: null,
    customer_note: null,
    status_logs: [{ status: 'pending', changed_by_type: 'provider-admin', note: null, created_at: time }],
    created_at: time,
    ...job,
  });
}

export function addInvoice(
  { state, now }: Backend,
  invoice: Pick<CrmInvoice, 'provider_id' | 'customer_id' | 'items'> & Partial<CrmInvoice>,
): CrmInvoice {
  // Void invoices count for the numbering, so their numbers aren't given out again while they are
  // stored.
  return state.crmInvoices.add({
    id: newId(),
    invoice_no: numbered(
      'INV',
      state.crmInvoices.all((one) => one.provider_id === invoice.provider_id).map((one) => one.invoice_no),
    ),
    job_id: null,
    issue_date: wall(now()).slice(0, 10),
    due_date: null,
    state: 'open',
    notes: null,
    payments: [],
    discount_type: null,
    discount_value: 0,
    tax_percent: 0,
    created_at: at(now()),
    ...invoice,
  });
}

/** Returns the invoice of a job. Void invoices of the same job don't count. */
export const countedInvoice = (state: State, job: CrmJob) =>
  state.crmInvoices.first((invoice) => invoice.job_id === job.id && invoice.state !== 'void');

/**
 * Repeated calls return the same invoice, even if the job's prices have changed since. A new one
 * is added only if the job has none or only void ones.
 */
export function invoiceOf(backend: Backend, job: CrmJob): CrmInvoice {
  const { provider_id, customer_id, items, discount_type, discount_value, tax_percent } = job;
  return (
    countedInvoice(backend.state, job) ??
    addInvoice(backend, {
      provider_id,
      customer_id,
      items,
      discount_type,
      discount_value,
      tax_percent,
      job_id: job.id,
    })
  );
}

export function jobFromOffer(backend: Backend, offer: Offer): CrmJob {
  const account = backend.state.accounts.get(offer.customer_id);
  if (!account) throw new Error('An offer without a customer');
  const { customer } = customerFor(backend, offer.provider_id, account, 'chat');
  const { scheduled_at } = offer;
  // A missing, past or unreadable time gives false, since a comparison with NaN is false.
  const isAhead = scheduled_at !== null && instant(scheduled_at) > backend.now();
  return addJob(backend, {
    provider_id: offer.provider_id,
    customer_id: customer.id,
    title: offer.title,
    // Without a future time in the offer, the job is planned for 24 hours from now.
    scheduled_at: isAhead ? scheduled_at : wall(backend.now() + day),
    items: offer.items.map((item) => ({ ...item, crm_service_id: null, crm_package_id: null })),
    source: 'offer',
    customer_note: offer.description,
  });
}
