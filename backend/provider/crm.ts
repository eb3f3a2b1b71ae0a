/*
 * Keeps a business's own customer book: customers and leads with notes, follow-ups and tags, a
 * price list, jobs, invoices and a dashboard. Handlers select rows by provider_id, or fetch one
 * through an ownership check, and then change the stored object or add a newly built one. A job
 * moves through ordered steps and its completion yields an invoice, which takes payments until
 * nothing is owed. Changes to a job are also passed on to its serviceman and to the offer that the
 * customer accepted. The dashboard adds the payments to the marketplace earnings.
 */
import { ok, refuse, refuseField } from '../answer.ts';
import type { Ask } from '../ask.ts';
import { at, day, dayOf, instant, wall } from '../clock.ts';
import { templates } from '../data/templates.ts';
import { notify, servicemanAccount } from '../notify.ts';
import { amounts } from '../records/bookings.ts';
import { crmCustomerView, followUpView, invoiceView, jobView, marketplaceOf } from '../records/crm.ts';
import { rounded, sum } from '../records/money.ts';
import { ratingOf } from '../records/people.ts';
import { isFields, listOf, textOf } from '../request.ts';
import { addInvoice, addJob, customerFor, figures, invoiceOf, owedOf, statusOf } from '../rules/crm.ts';
import { Paths } from '../service.ts';
import { newId, phoneDigits, type Table } from '../state.ts';
import type { Offer } from '../tables/chat.ts';
import {
  jobSteps,
  type CrmCustomer,
  type CrmInvoice,
  type CrmJob,
  type CrmLine,
  type JobStatus,
  type Priced,
} from '../tables/crm.ts';
import { found, joined, money, say, type Text, type Words } from '../words.ts';

export const providerCrm = new Paths('/api/v1/provider/crm');
const { get, post, put, delete: remove } = providerCrm;

/** The business's own rows of a table. */
const mine = <Row extends { id: string; provider_id: string }>(ask: Ask, table: Table<Row>): Row[] => {
  const { id } = ask.business;
  return table.all((row) => row.provider_id === id);
};
/**
 * A missing row and a row of another business give the same 404. The id comes from the path unless
 * a form names the row, as with customer_id on an invoice.
 */
const own = <Row extends { id: string; provider_id: string }>(
  ask: Ask,
  table: Table<Row>,
  id = ask.param('id'),
): Row => {
  const row = table.get(id);
  return row?.provider_id === ask.business.id ? row : refuse(404);
};
/**
 * Spread this first in a new record: what follows can then override it, which is how an edited
 * customer keeps its old id and creation time.
 */
const fresh = (ask: Ask) => ({ id: newId(), provider_id: ask.business.id, created_at: at(ask.now) });
/**
 * Blank text becomes null, so an edit that leaves the field empty clears what was stored.
 */
const optional = (ask: Ask, name: string) => ask.text(name) || null;
/**
 * Falls back quietly instead of refusing: the text 'vip' with the values 'normal' and 'corporate'
 * and the usual 'normal' gives 'normal'. Where a wrong value must be refused, as with a lead's new
 * status, the code uses `find` and `refuse`.
 */
const choice = <Value extends string>(values: readonly Value[], text: string, usual: Value): Value =>
  values.find((value) => value === text) ?? usual;

// Customers

const ungrouped = (phone: string) => phone.replaceAll(/[\s()-]/g, '');

const customerView = (ask: Ask, customer: CrmCustomer) => ok(crmCustomerView(ask.state, customer));

get('/customers', (ask) => {
  const [search, tag, sort] = [ask.query('search'), ask.query('tag_id'), ask.query('sort')];
  const view = (one: CrmCustomer) => crmCustomerView(ask.state, one);
  // Leads have their own list. The phone is offered to the search both as stored and without
  // spaces, hyphens and brackets, so '0123-456' can also be matched as '0123456'.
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
  // Sorting in place is fine here because toReversed has already made a new array.
  if (sort === 'name') rows.sort((one, other) => name(one).localeCompare(name(other)));
  // Reckoning what each has brought takes long where there are thousands.
  if (sort !== 'spent' && sort !== 'due') return ok(ask.page(rows, view, 25));
  const figure = sort === 'spent' ? 'total_spent' : 'total_due';
  // Sorting by a figure needs the views of all rows before a page can be cut, so the page gets
  // finished views and no mapping function.
  const views = rows.map(view).toSorted((one, other) => other.stats[figure] - one.stats[figure]);
  return ok(ask.page(views, undefined, 25));
});

/**
 * Builds the whole record for both creating and editing. The spread of `old` keeps the id,
 * creation time and linked account; the fields after it come from the form. Nothing is stored
 * here, so a refusal leaves the table as it was.
 */
function readCustomer(ask: Ask, old?: CrmCustomer): CrmCustomer {
  const phone = ask.text('phone');
  // Phones are compared through phoneDigits and not as typed text. An empty phone matches nobody,
  // so several customers may have none. `one !== old` lets a customer keep their own number on an
  // edit. Leads are searched too.
  const double = mine(ask, ask.state.crmCustomers).find(
    (one) => phone !== '' && one !== old && phoneDigits(one.phone) === phoneDigits(phone),
  );
  if (double) {
    // The id of the existing customer goes along with the refusal, so the caller can tell which
    // record has the number.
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
  const leads = ['new', 'contacted', 'quoted', 'won', 'lost'] as const;
  // Falls back to the old stage, so an edit that doesn't send one leaves a lead a lead. A new
  // record without a stage becomes a customer.
  const stage = choice(
    ['lead', 'customer', 'inactive'] as const,
    ask.text('stage'),
    old?.stage ?? 'customer',
  );
  // lead_status belongs to leads: saving the form with another stage sets it to null, and a lead
  // without a valid status keeps its old one or starts as 'new'.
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
  // The customer is stored first because the note needs its id.
  const customer = ask.state.crmCustomers.add(readCustomer(ask));
  const body = ask.text('note');
  if (body !== '')
    ask.state.crmNotes.add({ ...fresh(ask), customer_id: customer.id, body, type: 'note', is_pinned: false });
  return ok(crmCustomerView(ask.state, customer), 'default_store_200');
});

post('/customers/import-marketplace', (ask) => {
  const { id } = ask.business;
  const count = { created: 0, updated: 0 };
  // Dates of a series are skipped, since their parent booking already names the customer.
  const bookings = ask.state.bookings.all((one) => one.provider_id === id && !one.series_id);
  // The set visits a customer once: five bookings by two people lead to two calls of customerFor
  // and a combined count of two.
  for (const customer_id of new Set(bookings.map((one) => one.customer_id))) {
    const account = ask.state.accounts.get(customer_id);
    // A customer whose account is gone is passed over and appears in neither count.
    if (!account) continue;
    const address = bookings.find((one) => one.customer_id === customer_id)?.address?.address ?? null;
    const { customer, created } = customerFor(ask.backend, id, account, 'marketplace', address);
    // The link to the account is what later lets the history find the chat between the two.
    customer.user_id = account.id;
    count[created ? 'created' : 'updated']++;
  }
  return ok(count);
});

get('/customers/:id', (ask) => customerView(ask, own(ask, ask.state.crmCustomers)));

put('/customers/:id', (ask) => {
  // The ownership check runs as an argument, before the form is read.
  const customer = ask.state.crmCustomers.add(readCustomer(ask, own(ask, ask.state.crmCustomers)));
  return ok(crmCustomerView(ask.state, customer), 'default_update_200');
});

remove('/customers/:id', (ask) => {
  const { state } = ask;
  const { id } = own(ask, state.crmCustomers);
  // Jobs go through removeJob and not through the loop below, because an open job has a serviceman
  // and perhaps an offer that must hear of its end.
  for (const job of state.crmJobs.all((one) => one.customer_id === id)) removeJob(ask, job);
  // The ownership of the customer was checked above, so matching on customer_id is enough for
  // these rows. The customer itself goes last.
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
  // Gives entries from different tables one shape. A time containing 'T' is parsed and turned into
  // wall time, others pass as they are, because the list is finally sorted by comparing these
  // texts.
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
  // Looks for a channel that has both the customer's account and the business's user as members. A
  // customer without a linked account has none.
  const channel = state.channels.first((one) => {
    const users = one.members.map((member) => member.user_id);
    return (
      customer.user_id !== null && users.includes(customer.user_id) && users.includes(ask.business.user_id)
    );
  });
  // Payments are stored inside their invoices, so they are flattened into entries of their own
  // beside the invoice. Without a channel, `channel?.id` is undefined and no message matches.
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

// Notes, follow-ups, tags

get('/customers/:id/notes', (ask) => {
  const { id } = own(ask, ask.state.crmCustomers);
  // Picks the fields by name, so the ids of the business and the customer stay out of the answer.
  return ok(
    ask.state.crmNotes
      .all((note) => note.customer_id === id)
      .toReversed()
      .map(({ id: note, body, type, is_pinned, created_at }) => ({
        id: note,
        body,
        type,
        is_pinned,
        created_at,
      })),
  );
});

/**
 * Used for creating and editing alike. An edit that leaves out the type or the pin resets them to
 * 'note' and unpinned.
 */
const noteForm = (ask: Ask) => ({
  body: ask.needed('body'),
  type: choice(['note', 'instruction', 'call', 'follow_up'] as const, ask.text('type'), 'note'),
  is_pinned: ask.flag('is_pinned') === 1,
});

post('/customers/:id/notes', (ask) => {
  const { id } = own(ask, ask.state.crmCustomers);
  ask.state.crmNotes.add({ ...fresh(ask), customer_id: id, ...noteForm(ask) });
  return ok(null, 'default_store_200');
});
put('/notes/:id', (ask) => {
  // Both arguments are evaluated before Object.assign writes, so a foreign note or a missing body
  // leaves the stored note unchanged. The other edits in this module that use this form rely on
  // the same order.
  Object.assign(own(ask, ask.state.crmNotes), noteForm(ask));
  return ok(null, 'default_update_200');
});
remove('/notes/:id', (ask) => {
  ask.state.crmNotes.delete(own(ask, ask.state.crmNotes).id);
  return ok(null, 'default_delete_200');
});

function followUpForm(ask: Ask) {
  const due_at = ask.needed('due_at');
  // Checks that the time can be read but keeps it as text, since the filters below compare its
  // first ten characters as a day.
  if (Number.isNaN(instant(due_at))) refuse(400, undefined, 'due_at');
  return {
    due_at,
    channel: choice(['call', 'visit', 'message', 'other'] as const, ask.text('channel'), 'call'),
    note: optional(ask, 'note'),
  };
}

post('/customers/:id/follow-ups', (ask) => {
  const { id } = own(ask, ask.state.crmCustomers);
  // done_at isn't part of the form, so editing a follow-up later doesn't reopen it.
  ask.state.followUps.add({ ...fresh(ask), customer_id: id, done_at: null, ...followUpForm(ask) });
  return ok(null, 'default_store_200');
});
put('/follow-ups/:id', (ask) => {
  Object.assign(own(ask, ask.state.followUps), followUpForm(ask));
  return ok(null, 'default_update_200');
});
remove('/follow-ups/:id', (ask) => {
  ask.state.followUps.delete(own(ask, ask.state.followUps).id);
  return ok(null, 'default_delete_200');
});
post('/follow-ups/:id/done', (ask) => {
  own(ask, ask.state.followUps).done_at = wall(ask.now);
  return ok(null, 'default_update_200');
});

get('/follow-ups', (ask) => {
  const today = dayOf(ask.now);
  const customer = ask.query('customer_id');
  // Works on whole days, comparing year, month and day as text. A follow-up due at eight this
  // morning therefore still counts as 'today' at noon and becomes overdue tomorrow.
  const filters: Record<string, (due: string) => boolean> = {
    today: (due) => due.startsWith(today),
    overdue: (due) => due.slice(0, 10) < today,
    upcoming: (due) => due.slice(0, 10) > today,
  };
  const filter = ask.query('filter');
  // 'done' selects finished follow-ups and an empty filter selects both kinds. The three named
  // filters look at open ones, and an unknown name falls back to every open one.
  const rows = mine(ask, ask.state.followUps).filter((row) => {
    if (customer !== '' && row.customer_id !== customer) return false;
    if (filter === 'done') return row.done_at !== null;
    return filter === '' || (row.done_at === null && (filters[filter]?.(row.due_at) ?? true));
  });
  return ok(
    rows
      .toSorted((one, other) => one.due_at.localeCompare(other.due_at))
      .map((row) => followUpView(ask.state, row)),
  );
});

get('/tags', (ask) =>
  ok(
    mine(ask, ask.state.crmTags).map(({ id, name, color, is_default }) => ({ id, name, color, is_default })),
  ),
);

function tagForm(ask: Ask) {
  const color = ask.needed('color');
  // Takes '#' and six hexadecimal digits in either case; the short form '#fff' is refused.
  if (!/^#[0-9a-f]{6}$/i.test(color)) refuse(400, undefined, 'color');
  return { name: ask.needed('name'), color };
}

post('/tags', (ask) => {
  // The form has no is_default, so a tag made or edited here can't become a default one.
  ask.state.crmTags.add({ ...fresh(ask), is_default: false, ...tagForm(ask) });
  return ok(null, 'default_store_200');
});
put('/tags/:id', (ask) => {
  Object.assign(own(ask, ask.state.crmTags), tagForm(ask));
  return ok(null, 'default_update_200');
});
remove('/tags/:id', (ask) => {
  const tag = own(ask, ask.state.crmTags);
  // Takes the tag off the customers before it is deleted, so none of them keeps the id of a tag
  // that no longer exists.
  for (const customer of mine(ask, ask.state.crmCustomers))
    customer.tag_ids = customer.tag_ids.filter((id) => id !== tag.id);
  ask.state.crmTags.delete(tag.id);
  return ok(null, 'default_delete_200');
});
post('/customers/:id/tags', (ask) => {
  // Replaces the whole list, so the caller has to send the tags that should stay as well.
  own(ask, ask.state.crmCustomers).tag_ids = listOf(ask.body.tag_ids).map(textOf);
  return ok(null, 'default_update_200');
});

// Messages: only e-mails leave from here, the rest the phone sends.

const both = ({ en, bn }: Words) => ({ en, bn });

get('/message-templates', () =>
  ok(
    templates.map(({ key, name, subject, body }) => ({
      key,
      name: both(name),
      subject: both(subject),
      body: both(body),
    })),
  ),
);

post('/customers/:id/message', (ask) => {
  const customer = own(ask, ask.state.crmCustomers);
  const failed = ask.needed('channel') === 'email' && !customer.email;
  return ok({
    share_text: ask.needed('body'),
    phone: customer.phone,
    share_url: null,
    status: failed ? 'failed' : 'sent',
  });
});

// Leads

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
  // The right side is evaluated first, so an unknown status is refused before the lead changes.
  lead.lead_status = status ?? refuse(400, undefined, 'lead_status');
  // Winning a lead moves it from the list of leads to that of customers. Its lead_status stays
  // 'won'.
  if (status === 'won') lead.stage = 'customer';
  return ok(null, 'default_update_200');
});

// Services and packages

const catalogueRow = <Row extends { provider_id: string; created_at: string }>(row: Row) => {
  // Takes the two fields out by destructuring and returns the rest as a new object; the stored row
  // keeps them.
  const { provider_id: _, created_at: __, ...rest } = row;
  return rest;
};
/**
 * Inactive rows are hidden unless the request asks for them with all=1.
 */
const shown = <Row extends { is_active: boolean }>(ask: Ask, rows: Row[]) =>
  rows.filter((row) => row.is_active || ask.query('all') === '1');

get('/services', (ask) => ok(shown(ask, mine(ask, ask.state.crmServices)).map(catalogueRow)));

/**
 * Just an explicit false makes the service inactive. Leaving is_active out means active, on an
 * edit too.
 */
const serviceForm = (ask: Ask) => ({
  name: ask.needed('name'),
  description: optional(ask, 'description'),
  unit: optional(ask, 'unit'),
  price: ask.number('price'),
  tax_percent: ask.number('tax_percent'),
  is_active: ask.body.is_active !== false,
});

post('/services', (ask) => {
  ask.state.crmServices.add({ ...fresh(ask), ...serviceForm(ask) });
  return ok(null, 'default_store_200');
});
put('/services/:id', (ask) => {
  Object.assign(own(ask, ask.state.crmServices), serviceForm(ask));
  return ok(null, 'default_update_200');
});
remove('/services/:id', (ask) => {
  ask.state.crmServices.delete(own(ask, ask.state.crmServices).id);
  return ok(null, 'default_delete_200');
});

// The names of the services are looked up at reading time, so a renamed service shows its new name
// and a deleted one shows an empty name.
get('/packages', (ask) =>
  ok(
    shown(ask, mine(ask, ask.state.crmPackages)).map((row) => ({
      ...catalogueRow(row),
      items: row.items.map((item) => ({
        ...item,
        service: { name: ask.state.crmServices.get(item.crm_service_id)?.name ?? '' },
      })),
    })),
  ),
);

/**
 * Entries that aren't objects are dropped. A quantity that is missing, zero or unreadable becomes
 * 1, unlike in the lines of jobs and invoices, where it becomes 0.
 */
const packageForm = (ask: Ask) => ({
  name: ask.needed('name'),
  description: optional(ask, 'description'),
  price: ask.number('price'),
  is_active: ask.body.is_active !== false,
  items: listOf(ask.body.items).flatMap((item) =>
    isFields(item)
      ? [{ crm_service_id: textOf(item.crm_service_id), quantity: Number(item.quantity) || 1 }]
      : [],
  ),
});

post('/packages', (ask) => {
  ask.state.crmPackages.add({ ...fresh(ask), ...packageForm(ask) });
  return ok(null, 'default_store_200');
});
put('/packages/:id', (ask) => {
  Object.assign(own(ask, ask.state.crmPackages), packageForm(ask));
  return ok(null, 'default_update_200');
});
remove('/packages/:id', (ask) => {
  ask.state.crmPackages.delete(own(ask, ask.state.crmPackages).id);
  return ok(null, 'default_delete_200');
});

// Jobs

function pricedForm(ask: Ask): Priced {
  // Lines with a blank name are dropped, and unreadable numbers become 0. Name and price are
  // copied into the line, so a later change in the price list doesn't alter a job or an invoice
  // that has been made.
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
  // Comes after the blank lines are dropped, so a form with nothing but blank lines is refused
  // like an empty one.
  if (items.length === 0) refuseField('items', say('অন্তত একটি সার্ভিস যোগ করুন', 'Add at least one item'));
  return {
    items,
    discount_type:
      (['none', 'flat', 'percent'] as const).find((one) => one === ask.text('discount_type')) ?? null,
    discount_value: ask.number('discount_value'),
    tax_percent: ask.number('tax_percent'),
  };
}

/** The customer that a form names, or describes as a new one. */
function customerIn(ask: Ask): CrmCustomer {
  // A customer_id wins over a described customer. With neither, `needed` deals with the missing
  // customer_id.
  const given = ask.body.new_customer;
  if (ask.text('customer_id') !== '' || !isFields(given))
    return own(ask, ask.state.crmCustomers, ask.needed('customer_id'));
  // Reads the nested fields as a form of their own, so the rule against duplicate phones holds
  // here too. This stores the customer at once; callers therefore read the rest of the job first,
  // or a bad job would leave a new customer behind.
  return ask.state.crmCustomers.add(readCustomer(ask.with(given)));
}

function jobForm(ask: Ask) {
  const scheduled_at = ask.needed('scheduled_at');
  if (Number.isNaN(instant(scheduled_at))) refuse(400, undefined, 'scheduled_at');
  const serviceman_id = optional(ask, 'serviceman_id');
  // The serviceman is optional, but a named one must belong to this business and still be there.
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
  // An unknown id gives undefined, which differs from the business's id and so is refused like a
  // stranger's serviceman.
  const man = ask.state.servicemen.get(id);
  if (man?.provider_id !== ask.business.id || man.deleted_at) refuse(400, undefined, 'serviceman_id');
};

/**
 * `id` defaults to the serviceman now on the job. tellAssigned passes the former one, whom the job
 * no longer names.
 */
function tellServiceman(ask: Ask, job: CrmJob, title: Text, crm_type = 'job_status', id = job.serviceman_id) {
  const { backend } = ask;
  const notice = { type: 'crm', crm_type, title, body: job.title, job_id: job.id };
  notify(backend, servicemanAccount(backend, id), 'provider-serviceman', notice);
}

/** Nobody goes there any more. */
const isOver = ({ status }: CrmJob) => status === 'completed' || status === 'canceled';

/** Whoever had the job until now hears of it too, or he goes there. */
function tellAssigned(ask: Ask, job: CrmJob, former: string | null = null) {
  // Call this after the job has its new serviceman, with the former id read beforehand. If the two
  // are equal, as for a new job without a serviceman, there is nothing to tell.
  if (job.serviceman_id === former || isOver(job)) return;
  tellServiceman(ask, job, say('কাজটি আর আপনার নয়', 'This job is no longer yours'), 'job_status', former);
  tellServiceman(ask, job, say('আপনাকে নতুন কাজ দেওয়া হয়েছে', 'You have been assigned a job'), 'job_assigned');
}

/** Whoever was to go there hears that the job is off, and so does the customer who has said yes to its offer. */
function callOff(ask: Ask, job: CrmJob) {
  const title = say('কাজটি বাতিল হয়েছে', 'The job has been cancelled');
  tellServiceman(ask, job, title);
  changeOffer(ask, job, { status: 'withdrawn' }, title);
}

/** What a customer has said yes to says how it stands now, and she hears of it. */
function changeOffer(ask: Ask, job: CrmJob, change: Partial<Offer>, title: Text) {
  // A job that didn't come from an offer has none, and then the change ends here. Otherwise the
  // offer is changed before the notice goes out.
  const offer = ask.state.offers.first((one) => one.crm_job_id === job.id);
  if (!offer) return;
  Object.assign(offer, change);
  notify(ask.backend, ask.state.accounts.get(offer.customer_id), 'customer', {
    type: 'crm',
    crm_type: 'offer',
    title,
    body: offer.title,
    offer_id: offer.id,
    channel_id: offer.channel_id,
  });
}

export function removeJob(ask: Ask, job: CrmJob) {
  // The object outlives its row, so callOff can still read the title, serviceman and id. The end
  // of a job that was already over is not announced.
  ask.state.crmJobs.delete(job.id);
  if (!isOver(job)) callOff(ask, job);
}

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
  // Both ends are included and an empty end is open. Comparing just the day keeps a job on the
  // evening of the last day in the range.
  const during = (time: string) =>
    (from === '' || time.slice(0, 10) >= from) && (to === '' || time.slice(0, 10) <= to);
  // A serviceman who is no longer active is left out while the work hasn't started, but stays
  // named on later statuses: with 'pending' the name is null, with 'completed' it is shown.
  const nameOf = (serviceman: string | null, status: string) => {
    const account = servicemanAccount(ask.backend, serviceman);
    // Who has stopped working won't set out any more.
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
  // Here the parent of a series is skipped and its dates are kept, the reverse of the customer
  // import: a calendar needs the single days with their own times.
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
  // Must come before customerIn, which may store a new customer.
  const form = jobForm(ask);
  const job = addJob(ask.backend, { provider_id: ask.business.id, customer_id: customerIn(ask).id, ...form });
  tellAssigned(ask, job);
  return ok(jobView(ask.state, job), 'default_store_200');
});

put('/jobs/:id', (ask) => {
  const job = own(ask, ask.state.crmJobs);
  // Read now, because Object.assign overwrites both on the same object and the comparisons below
  // need the old values.
  const { serviceman_id: former, scheduled_at } = job;
  // The arguments run from left to right: the job's form is checked before a customer may be
  // added, and the job changes after both have succeeded.
  Object.assign(job, jobForm(ask), { customer_id: customerIn(ask).id });
  if (job.scheduled_at !== scheduled_at && !isOver(job)) {
    const title = say('কাজের সময় বদলেছে', 'The job has a new time');
    changeOffer(ask, job, { scheduled_at: job.scheduled_at }, title);
  }
  // A serviceman who keeps the job gets one notice about the change. Otherwise tellAssigned
  // addresses the former and the new one, and stays silent for a job that is over.
  if (job.serviceman_id === former && !isOver(job))
    tellServiceman(ask, job, say('কাজে পরিবর্তন হয়েছে', 'A job has been changed'));
  else tellAssigned(ask, job, former);
  return ok(jobView(ask.state, job), 'default_update_200');
});

remove('/jobs/:id', (ask) => {
  removeJob(ask, own(ask, ask.state.crmJobs));
  return ok(null, 'default_delete_200');
});

/** Moves a job on; its end makes its invoice. A provider takes every step, a serviceman may skip some. */
export function stepJob(ask: Ask, job: CrmJob, skips: boolean): CrmInvoice | null {
  // The cast checks nothing; the text counts as a status once the test for a possible step below
  // has passed.
  const status = ask.text('status') as JobStatus;
  const steps: readonly string[] = jobSteps;
  // An unknown status has index -1 and so isn't a step forward. From index 1 a provider may go to
  // 2, while a serviceman may also go straight to 3. Without `from >= 0`, a status outside the
  // list would count 0 as its next step.
  const [from, to] = [steps.indexOf(job.status), steps.indexOf(status)];
  const forward = from >= 0 && (skips ? to > from : to === from + 1);
  // Cancelling stands outside the order of steps: the provider may do it from any status but
  // 'completed' and 'canceled', and a serviceman may not.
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
  // stepJob refuses to cancel a job a second time, so these notices go out once.
  if (job.status === 'canceled') callOff(ask, job);
  return ok({ invoice: invoice && invoiceView(ask.state, invoice, ask.origin) }, 'default_update_200');
});

post('/jobs/:id/assign', (ask) => {
  const job = own(ask, ask.state.crmJobs);
  // An empty serviceman_id takes the job away from whoever has it without giving it to another.
  const id = optional(ask, 'serviceman_id');
  if (id) checkServiceman(ask, id);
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

// Invoices

get('/invoices', (ask) => {
  const [status, search] = [ask.query('status'), ask.query('search')];
  // Filters by the status that statusOf works out, such as 'paid' or 'partial', and not by the
  // stored state.
  const rows = mine(ask, ask.state.crmInvoices).filter(
    (one) =>
      (status === '' || statusOf(one) === status) &&
      (search === '' ||
        found(search, one.invoice_no, ask.state.crmCustomers.get(one.customer_id)?.name ?? null)),
  );
  return ok(ask.page(rows.toReversed(), (one) => invoiceView(ask.state, one, ask.origin), 25));
});

get('/invoices/:id', (ask) => ok(invoiceView(ask.state, own(ask, ask.state.crmInvoices), ask.origin)));

/**
 * The customer must belong to the business. A new invoice or a draft becomes 'draft' or 'open' as
 * the form says; after that the stored state wins, so sending 'draft' for an open invoice leaves
 * it open.
 */
const invoiceForm = (ask: Ask, old?: CrmInvoice) => ({
  customer_id: own(ask, ask.state.crmCustomers, ask.needed('customer_id')).id,
  issue_date: ask.needed('issue_date').slice(0, 10),
  due_date: ask.text('due_date').slice(0, 10) || null,
  ...pricedForm(ask),
  notes: optional(ask, 'notes'),
  state:
    !old || old.state === 'draft'
      ? ask.text('status') === 'draft'
        ? ('draft' as const)
        : ('open' as const)
      : old.state,
});

post('/invoices', (ask) => {
  const invoice = addInvoice(ask.backend, { provider_id: ask.business.id, ...invoiceForm(ask) });
  return ok(invoiceView(ask.state, invoice, ask.origin), 'default_store_200');
});

put('/invoices/:id', (ask) => {
  const invoice = own(ask, ask.state.crmInvoices);
  if (invoice.state === 'void') refuse(400, undefined, 'status');
  Object.assign(invoice, invoiceForm(ask, invoice));
  return ok(invoiceView(ask.state, invoice, ask.origin), 'default_update_200');
});

remove('/invoices/:id', (ask) => {
  const invoice = own(ask, ask.state.crmInvoices);
  // An invoice that has left the draft state can be voided but not deleted.
  if (invoice.state !== 'draft') refuse(400, say('কেবল ড্রাফট মোছা যায়', 'Only drafts can be deleted'), 'status');
  ask.state.crmInvoices.delete(invoice.id);
  return ok(null, 'default_delete_200');
});

post('/invoices/:id/void', (ask) => {
  // Just the state changes and the payments stay in the record. The dashboard takes open invoices,
  // so it no longer counts them.
  own(ask, ask.state.crmInvoices).state = 'void';
  return ok(null, 'default_update_200');
});

post('/invoices/:id/send', (ask) => {
  const invoice = own(ask, ask.state.crmInvoices);
  const customer = ask.state.crmCustomers.get(invoice.customer_id) ?? refuse(404);
  const { share_url, total } = invoiceView(ask.state, invoice, ask.origin);
  const failed = ask.needed('channel') === 'email' && !customer.email;
  return ok({
    share_text: joined(
      say('আপনার ইনভয়েস ', 'Your invoice '),
      `${invoice.invoice_no}: `,
      money(total),
      say('। ', '. '),
      share_url,
    ),
    phone: customer.phone,
    share_url,
    status: failed ? 'failed' : 'sent',
  });
});

post('/invoices/:id/payments', (ask) => {
  const invoice = own(ask, ask.state.crmInvoices);
  const amount = ask.number('amount');
  const due = owedOf(invoice);
  // Any status other than these two gives undefined and lets the payment go on. Testing this
  // before the amount means that a paid invoice is explained as such, not with a limit of zero.
  const why = {
    void: say('ইনভয়েসটি বাতিল করা হয়েছে', 'This invoice is void'),
    paid: say('ইনভয়েসের সব টাকা আগেই পাওয়া গেছে', 'This invoice has been paid already'),
  }[statusOf(invoice) as string];
  if (why) refuse(400, why, 'status');
  // The negated range refuses NaN, zero and negative amounts as well as too much. With 500 owed,
  // 500 passes and 501 doesn't.
  if (!(amount > 0 && amount <= due)) refuseField('amount', joined(say('সর্বোচ্চ ', 'At most '), money(due)));
  // Who pays has got it.
  invoice.state = 'open';
  invoice.payments.push({
    id: newId(),
    amount,
    method: choice(
      ['cash', 'bkash', 'nagad', 'rocket', 'bank', 'card', 'other'] as const,
      ask.text('method'),
      'cash',
    ),
    reference: optional(ask, 'reference'),
    paid_at: ask.text('paid_at') || wall(ask.now),
  });
  return ok(null, 'default_store_200');
});

remove('/payments/:id', (ask) => {
  const id = ask.param('id');
  // Payments have no table of their own. Searching the business's invoices finds the payment and
  // proves its ownership in one step.
  const invoice =
    mine(ask, ask.state.crmInvoices).find((one) => one.payments.some((payment) => payment.id === id)) ??
    refuse(404);
  // The invoice keeps its state, so it stays open even when its last payment is removed.
  invoice.payments = invoice.payments.filter((payment) => payment.id !== id);
  return ok(null, 'default_delete_200');
});

// The whole

get('/dashboard', (ask) => {
  const { state, business, now } = ask;
  const today = dayOf(now);
  const period = ask.query('period') || 'month';
  // The first day of the period. A week is today and the six days before it; month and year start
  // on their first day. A missing period means the month, an unknown one means today.
  const from =
    {
      today,
      week: dayOf(now - 6 * day),
      month: `${today.slice(0, 7)}-01`,
      year: `${today.slice(0, 4)}-01-01`,
    }[period] ?? today;
  // For creation times, which are parsed as instants and turned into a day. Payment and job times
  // already begin with their day and are cut as text instead.
  const since = (time: string) => dayOf(Date.parse(time)) >= from;
  const allJobs = mine(ask, state.crmJobs);
  // The upper bound leaves out jobs planned for later days, which the period hasn't reached.
  const jobs = allJobs.filter(({ scheduled_at }) => {
    const date = scheduled_at.slice(0, 10);
    return date >= from && date <= today;
  });
  // Drafts and void invoices are left out, and with them their payments. There is no limit by
  // period here, so the sum owed and the number of unpaid invoices cover older ones too.
  const invoices = mine(ask, state.crmInvoices).filter((one) => one.state === 'open');
  // The day of payment decides, not that of the invoice: money received this month for an older
  // invoice counts as this month's.
  const payments = invoices
    .flatMap((one) => one.payments)
    .filter((payment) => payment.paid_at.slice(0, 10) >= from);
  const splits = state.splits.all((split) => split.provider_id === business.id && since(split.created_at));
  const customers = mine(ask, state.crmCustomers);
  const collected = sum(payments, (payment) => payment.amount);
  const earned = sum(splits, (split) => split.provider_earning);
  const { avg_rating, rating_count } = ratingOf(state, 'provider_id', business.id);
  // Cuts a day to its month for the year's chart and keeps the whole day for the others.
  const length = period === 'year' ? 7 : 10;
  const labels: string[] = [];
  // Walks from the first day to now and keeps a label once, so the 31 days of January become one
  // label. Labels come from the calendar and not from the income, so days without income keep
  // their place in the chart.
  for (let time = instant(from); time <= now; time += day) {
    const label = dayOf(time).slice(0, length);
    if (!labels.includes(label)) labels.push(label);
  }
  // Chart entries find their money by matching a label against the start of a date, which is why
  // labels are cut from the front. The top customers are ranked by total_spent without regard to
  // the period, and those who have spent nothing are dropped before the first five are taken.
  return ok({
    revenue: { crm_collected: collected, marketplace_earning: earned, total: rounded(collected + earned) },
    due_total: sum(invoices, owedOf),
    invoices_unpaid_count: invoices.filter((one) => ['unpaid', 'partial'].includes(statusOf(one))).length,
    follow_ups_due_today: mine(ask, state.followUps).filter(
      (row) => !row.done_at && row.due_at.startsWith(today),
    ).length,
    jobs: {
      total: jobs.length,
      completed: jobs.filter((job) => job.status === 'completed').length,
      // The list behind it has no period.
      pending: allJobs.filter((job) => job.status === 'pending').length,
    },
    customers: {
      total: customers.filter((one) => one.stage === 'customer').length,
      new_in_period: customers.filter((one) => one.stage === 'customer' && since(one.created_at)).length,
      leads_open: customers.filter((one) => one.stage === 'lead' && one.lead_status !== 'lost').length,
    },
    rating: { average: avg_rating, count: rating_count },
    chart: labels.map((label) => ({
      label,
      crm: sum(
        payments.filter((payment) => payment.paid_at.startsWith(label)),
        (payment) => payment.amount,
      ),
      marketplace: sum(
        splits.filter((split) => dayOf(Date.parse(split.created_at)).startsWith(label)),
        (split) => split.provider_earning,
      ),
    })),
    top_customers: customers
      .map((one) => ({
        id: one.id,
        name: one.name,
        total_spent: crmCustomerView(state, one).stats.total_spent,
      }))
      .filter((one) => one.total_spent > 0)
      .toSorted((one, other) => other.total_spent - one.total_spent)
      .slice(0, 5),
  });
});

get('/account', (ask) => {
  const { business, state } = ask;
  // Keeps the address out of the answer and replaces customer_type with account_type, where a
  // value other than 'corporate' reads as 'individual'.
  const { customer_type, company_address: _, ...crm } = business.crm;
  return ok({
    account_type: customer_type === 'corporate' ? 'corporate' : 'individual',
    ...crm,
    serviceman_count: state.servicemen.all((man) => man.provider_id === business.id && !man.deleted_at)
      .length,
  });
});

post('/corporate/apply', (ask) => {
  // The form is read before anything is written, so a missing company name or licence number
  // leaves the earlier application as it was. A complete one returns to 'pending' and clears the
  // earlier note.
  Object.assign(ask.business.crm, {
    corporate_status: 'pending',
    company_name: ask.needed('company_name'),
    trade_license_no: ask.needed('trade_license_no'),
    bin_no: optional(ask, 'bin_no'),
    corporate_note: null,
  });
  return ok(null, 'default_store_200');
});
