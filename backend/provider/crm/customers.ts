/*
 * Keeps a provider's customers and leads, which share one table and differ in their stage.
 * Handlers fetch rows through mine and own and answer with crmCustomerView, whose stats hold the
 * totals. Creating and editing both go through readCustomer, which checks the phone for duplicates
 * and returns a complete row; jobs.ts calls it too, for a customer entered along with a job.
 * Deleting a customer also clears the jobs, invoices, notes and follow-ups that point to it.
 */
import { ok, refuse } from '../../answer.ts';
import type { Ask } from '../../ask.ts';
import { wall } from '../../clock.ts';
import { amounts } from '../../records/bookings.ts';
import { crmCustomerView, marketplaceOf } from '../../records/crm.ts';
import { listOf, textOf } from '../../request.ts';
import { customerFor, figures, statusOf } from '../../rules/crm.ts';
import { Paths } from '../../service.ts';
import { phoneDigits } from '../../state.ts';
import type { CrmCustomer } from '../../tables/crm.ts';
import { found, joined, say, type Text } from '../../words.ts';
import { removeJob } from './job-changes.ts';
import { choice, fresh, mine, optional, own } from './own-rows.ts';

export const crmCustomers = new Paths('/api/v1/provider/crm');
const { get, post, put, delete: remove } = crmCustomers;

/**
 * Lets a search typed without separators match a stored phone that has them: '(02) 123-45' becomes
 * '0212345'. A plus sign stays.
 */
const ungrouped = (phone: string) => phone.replaceAll(/[\s()-]/g, '');

const customerView = (ask: Ask, customer: CrmCustomer) => ok(crmCustomerView(ask.state, customer));

get('/customers', (ask) => {
  const [search, tag, sort] = [ask.query('search'), ask.query('tag_id'), ask.query('sort')];
  const view = (one: CrmCustomer) => crmCustomerView(ask.state, one);
  // toReversed returns a copy, so sorting by name below leaves the order of the source list alone.
  const rows = mine(ask, ask.state.crmCustomers)
    .filter(
      (one) =>
        one.stage !== 'lead' &&
        (search === '' ||
          found(search, one.name, one.phone, ungrouped(one.phone), one.email, one.company_name, one.area)) &&
        (tag === '' || one.tag_ids.includes(tag)),
    )
    .toReversed();
  const name = ({ name: text }: CrmCustomer) => (typeof text === 'string' ? text : text[ask.language]);
  if (sort === 'name') rows.sort((one, other) => name(one).localeCompare(name(other)));
  // Only sorting by 'spent' or 'due' needs the totals of all customers, which are slow to calculate.
  if (sort !== 'spent' && sort !== 'due') return ok(ask.page(rows, view, 25));
  const figure = sort === 'spent' ? 'total_spent' : 'total_due';
  // The totals exist on the views and not on the rows, so here the views are built first and
  // sorted highest first. The page gets them without a view function, as they are finished
  // already.
  const views = rows.map(view).toSorted((one, other) => other.stats[figure] - one.stats[figure]);
  return ok(ask.page(views, undefined, 25));
});

/**
 * Builds the row without storing it, so callers pass the result to add, and a refused field leaves
 * the table unchanged. With old, the row keeps the values that the form doesn't set, such as
 * user_id.
 */
export function readCustomer(ask: Ask, old?: CrmCustomer): CrmCustomer {
  const phone = ask.text('phone');
  // Compares what phoneDigits makes of both numbers, not the text as typed. An empty phone may
  // occur many times, and old is skipped because an edited customer would otherwise clash with its
  // own number.
  const double = mine(ask, ask.state.crmCustomers).find(
    (one) => phone !== '' && one !== old && phoneDigits(one.phone) === phoneDigits(phone),
  );
  if (double) {
    refuse(
      400,
      say('এই নম্বরের গ্রাহক আগে থেকেই আছেন', 'You already have a customer with this phone'),
      'duplicate_phone',
      {
        existing_id: double.id,
      },
    );
  }
  const sources = [
    'manual',
    'marketplace',
    'chat',
    'referral',
    'phone',
    'walk_in',
    'facebook',
    'other',
  ] as const;
  // These apply to leads alone; other stages store null. A customer with null who is edited back
  // to a lead therefore starts at 'new' when the form names no status.
  const leads = ['new', 'contacted', 'quoted', 'won', 'lost'] as const;
  const stage = choice(
    ['lead', 'customer', 'inactive'] as const,
    ask.text('stage'),
    old?.stage ?? 'customer',
  );
  // The order of the spreads matters: old overrides the values from fresh and the null user_id,
  // and the form fields after it override old. With old at the end, an edit would change nothing.
  return {
    ...fresh(ask),
    user_id: null,
    ...old,
    name: ask.needed('name'),
    phone,
    email: optional(ask, 'email'),
    address: optional(ask, 'address'),
    area: optional(ask, 'area'),
    company_name: optional(ask, 'company_name'),
    customer_type: choice(['normal', 'corporate'] as const, ask.text('customer_type'), 'normal'),
    stage,
    source: choice(sources, ask.text('source'), old?.source ?? 'manual'),
    lead_status: stage === 'lead' ? choice(leads, ask.text('lead_status'), old?.lead_status ?? 'new') : null,
    tag_ids: listOf(ask.body.tag_ids).map(textOf),
  };
}

post('/customers', (ask) => {
  const customer = ask.state.crmCustomers.add(readCustomer(ask));
  const body = ask.text('note');
  if (body !== '')
    ask.state.crmNotes.add({ ...fresh(ask), customer_id: customer.id, body, type: 'note', is_pinned: false });
  return ok(crmCustomerView(ask.state, customer), 'default_store_200');
});

// Creates or updates one customer for each account that has booked this provider, so three
// bookings by two accounts give counts that add up to 2. Bookings of a series are left out, and a
// customer_id without an account is skipped.
post('/customers/import-marketplace', (ask) => {
  const { id } = ask.business;
  const count = { created: 0, updated: 0 };
  const bookings = ask.state.bookings.all((one) => one.provider_id === id && !one.series_id);
  for (const customer_id of new Set(bookings.map((one) => one.customer_id))) {
    const account = ask.state.accounts.get(customer_id);
    if (!account) continue;
    const address = bookings.find((one) => one.customer_id === customer_id)?.address?.address ?? null;
    const { customer, created } = customerFor(ask.backend, id, account, 'marketplace', address);
    customer.user_id = account.id;
    count[created ? 'created' : 'updated']++;
  }
  return ok(count);
});

get('/customers/:id', (ask) => customerView(ask, own(ask, ask.state.crmCustomers)));

put('/customers/:id', (ask) => {
  const customer = ask.state.crmCustomers.add(readCustomer(ask, own(ask, ask.state.crmCustomers)));
  return ok(crmCustomerView(ask.state, customer), 'default_update_200');
});

remove('/customers/:id', (ask) => {
  const { state } = ask;
  const { id } = own(ask, state.crmCustomers);
  // removeJob does more than a plain delete: for a job that isn't over, it also tells the
  // serviceman and withdraws the offer. The customer goes last, after the rows that refer to it.
  for (const job of state.crmJobs.all((one) => one.customer_id === id)) removeJob(ask, job);
  for (const table of [state.crmInvoices, state.crmNotes, state.followUps]) {
    for (const row of table.values()) if (row.customer_id === id) table.delete(row.id);
  }
  state.crmCustomers.delete(id);
  return ok(null, 'default_delete_200');
});

get('/customers/:id/history', (ask) => {
  const { state } = ask;
  const customer = own(ask, state.crmCustomers);
  const of = <Row extends { customer_id: string }>(rows: Row[]) =>
    rows.filter((row) => row.customer_id === customer.id);
  const jobs = of(state.crmJobs.all());
  const invoices = of(state.crmInvoices.all());
  // Gives rows from different tables one shape. The timeline is sorted by comparing at as text, so
  // times with a 'T' are first converted by wall to match the others.
  const item = (
    type: string,
    id: string,
    title: Text,
    time: string,
    amount: number | null = null,
    status: string | null = null,
  ) => ({
    type,
    id,
    title,
    amount,
    status,
    at: time.includes('T') ? wall(Date.parse(time)) : time,
  });
  // Both the customer's account and the provider must be members. A customer without a linked
  // account has no channel, and so no messages in the timeline.
  const channel = state.channels.first((one) => {
    const users = one.members.map((member) => member.user_id);
    return (
      customer.user_id !== null && users.includes(customer.user_id) && users.includes(ask.business.user_id)
    );
  });
  const items = [
    ...jobs.map((job) => item('job', job.id, job.title, job.scheduled_at, figures(job).total, job.status)),
    ...invoices.map((one) =>
      item('invoice', one.id, one.invoice_no, one.created_at, figures(one).total, statusOf(one)),
    ),
    ...invoices.flatMap((one) =>
      one.payments.map((payment) =>
        item('payment', payment.id, one.invoice_no, payment.paid_at, payment.amount),
      ),
    ),
    ...of(state.crmNotes.all()).map((note) => item('note', note.id, note.body, note.created_at)),
    ...of(state.followUps.all()).map((row) =>
      item(
        'follow_up',
        row.id,
        row.note ?? say('যোগাযোগ', 'Follow-up'),
        row.due_at,
        null,
        row.done_at ? 'done' : 'pending',
      ),
    ),
    ...marketplaceOf(state, customer).map((one) =>
      item(
        'marketplace_booking',
        one.id,
        joined(one.lines[0]?.service_name ?? '', ` #${one.readable_id}`),
        one.service_schedule,
        amounts(state, one).total,
        one.booking_status,
      ),
    ),
    ...state.messages
      .all((message) => message.channel_id === channel?.id && message.message !== null)
      .map((message) => item('message', message.id, message.message ?? '', message.created_at)),
  ];
  return ok(items.toSorted((one, other) => other.at.localeCompare(one.at)));
});

get('/leads', (ask) => {
  const status = ask.query('lead_status');
  const rows = mine(ask, ask.state.crmCustomers).filter(
    (one) => one.stage === 'lead' && (status === '' || one.lead_status === status),
  );
  return ok(ask.page(rows.toReversed(), (one) => crmCustomerView(ask.state, one), 25));
});

post('/leads/:id/status', (ask) => {
  const lead = own(ask, ask.state.crmCustomers);
  const status = (['new', 'contacted', 'quoted', 'won', 'lost'] as const).find(
    (one) => one === ask.text('lead_status'),
  );
  // An unknown status is refused before anything is assigned. 'won' also changes the stage, which
  // moves the row from the lead list to the customer list.
  lead.lead_status = status ?? refuse(400, undefined, 'lead_status');
  if (status === 'won') lead.stage = 'customer';
  return ok(null, 'default_update_200');
});
