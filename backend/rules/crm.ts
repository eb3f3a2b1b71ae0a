import type { Backend } from '../backend.ts';
import { at, day, instant, wall } from '../clock.ts';
import { rounded, sum } from '../records/money.ts';
import { newId, phoneDigits, type Account, type State } from '../state.ts';
import type { Offer } from '../tables/chat.ts';
import type { CrmCustomer, CrmInvoice, CrmJob, Priced } from '../tables/crm.ts';
import { joined, type Text } from '../words.ts';

/** What a job or an invoice comes to. */
export function figures({ items, discount_type, discount_value, tax_percent }: Priced) {
  // Rounded on the way, it would come to more than what the form has promised.
  const subtotal = items.reduce((total, item) => total + item.quantity * item.unit_price, 0);
  const off =
    discount_type === 'percent'
      ? (subtotal * discount_value) / 100
      : discount_type === 'flat'
        ? discount_value
        : 0;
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

/** What a customer still owes; who has paid too much owes nothing, and lessens no one else's dues. */
export const owedOf = (invoice: CrmInvoice) => Math.max(0, rounded(figures(invoice).total - paidOf(invoice)));

export function statusOf(invoice: CrmInvoice) {
  if (invoice.state !== 'open') return invoice.state;
  const paid = paidOf(invoice);
  if (paid <= 0) return 'unpaid';
  return paid >= figures(invoice).total ? 'paid' : 'partial';
}

/** A business's customer for a marketplace account, made when there is none. */
export function customerFor(
  { state, now }: Backend,
  provider_id: string,
  account: Account,
  source: CrmCustomer['source'],
  address: Text | null = null,
) {
  const phone = phoneDigits(account.phone);
  const known = state.crmCustomers.first(
    (one) =>
      one.provider_id === provider_id && (one.user_id === account.id || phoneDigits(one.phone) === phone),
  );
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

/** The next number of a business's own; what was deleted leaves a gap. */
const numbered = (letter: string, known: string[]) =>
  `${letter}-${String(Math.max(1000, ...known.map((number) => Number(number.slice(letter.length + 1)))) + 1)}`;

export function addJob(
  { state, now }: Backend,
  job: Pick<CrmJob, 'provider_id' | 'title' | 'customer_id' | 'scheduled_at' | 'items'> & Partial<CrmJob>,
): CrmJob {
  const time = at(now());
  // Whoever has work done is no longer only thinking about it.
  const customer = state.crmCustomers.get(job.customer_id);
  if (customer?.stage === 'lead') Object.assign(customer, { stage: 'customer', lead_status: 'won' });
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

/** A job has one invoice, beside those that were made void. */
export const countedInvoice = (state: State, job: CrmJob) =>
  state.crmInvoices.first((invoice) => invoice.job_id === job.id && invoice.state !== 'void');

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
  const isAhead = scheduled_at !== null && instant(scheduled_at) > backend.now();
  return addJob(backend, {
    provider_id: offer.provider_id,
    customer_id: customer.id,
    title: offer.title,
    // The two agree on another time.
    scheduled_at: isAhead ? scheduled_at : wall(backend.now() + day),
    items: offer.items.map((item) => ({ ...item, crm_service_id: null, crm_package_id: null })),
    source: 'offer',
    customer_note: offer.description,
  });
}
