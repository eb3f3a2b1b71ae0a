/*
 * Serves a provider's invoices and the payments stored inside them. A form becomes a row through
 * invoiceForm, whose items, discount and tax come from pricedForm in jobs.ts, the same as for a
 * job. The stored state is 'draft', 'open' or 'void', while the status that the list filter and
 * the payment check use is worked out by statusOf. Deleting is for drafts; other invoices can be
 * voided instead.
 */
import { ok, refuse, refuseField } from '../../answer.ts';
import type { Ask } from '../../ask.ts';
import { wall } from '../../clock.ts';
import { invoiceView } from '../../records/crm.ts';
import { addInvoice, owedOf, statusOf } from '../../rules/crm.ts';
import { Paths } from '../../service.ts';
import { newId } from '../../state.ts';
import type { CrmInvoice } from '../../tables/crm.ts';
import { found, joined, money, say } from '../../words.ts';
import { pricedForm } from './jobs.ts';
import { choice, mine, optional, own } from './own-rows.ts';

export const crmInvoices = new Paths('/api/v1/provider/crm');
const { get, post, put, delete: remove } = crmInvoices;

get('/invoices', (ask) => {
  const [status, search] = [ask.query('status'), ask.query('search')];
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
 * An invoice can leave the draft state but not return to it: 'draft' in the form counts for a new
 * invoice or one that is still a draft, and otherwise old.state stays. Dates are cut to their
 * first ten characters, which drops a time of day, and an empty due date becomes null.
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
  // The form is read completely before Object.assign writes, so a refused field leaves the invoice
  // unchanged.
  Object.assign(invoice, invoiceForm(ask, invoice));
  return ok(invoiceView(ask.state, invoice, ask.origin), 'default_update_200');
});

remove('/invoices/:id', (ask) => {
  const invoice = own(ask, ask.state.crmInvoices);
  if (invoice.state !== 'draft') refuse(400, say('কেবল ড্রাফট মোছা যায়', 'Only drafts can be deleted'), 'status');
  ask.state.crmInvoices.delete(invoice.id);
  return ok(null, 'default_delete_200');
});

post('/invoices/:id/void', (ask) => {
  // Keeps the row and its payments, but the dashboard sums up open invoices alone, so both drop
  // out of its figures.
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
  const why = {
    void: say('ইনভয়েসটি বাতিল করা হয়েছে', 'This invoice is void'),
    paid: say('ইনভয়েসের সব টাকা আগেই পাওয়া গেছে', 'This invoice has been paid already'),
  }[statusOf(invoice) as string];
  if (why) refuse(400, why, 'status');
  // The condition is negated as a whole so that NaN is refused too. With 500 owed, 500 passes,
  // while 0 and 501 don't.
  if (!(amount > 0 && amount <= due)) refuseField('amount', joined(say('সর্বোচ্চ ', 'At most '), money(due)));
  // A draft becomes a sent invoice with the first payment.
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
  // Payments have no table of their own, so the search goes through the invoices. Removing one
  // leaves invoice.state as it is: an invoice opened by its first payment doesn't turn back into a
  // draft.
  const invoice =
    mine(ask, ask.state.crmInvoices).find((one) => one.payments.some((payment) => payment.id === id)) ??
    refuse(404);
  invoice.payments = invoice.payments.filter((payment) => payment.id !== id);
  return ok(null, 'default_delete_200');
});
