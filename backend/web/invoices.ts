/*
 * Renders invoices for bookings, provider packages and CRM customers. Each handler loads its row
 * by the id in the URL, answers 404 if there is none, and hands heading lines, rows and a total to
 * one shared page function. The sums come from the same helpers that the rest of the backend uses,
 * so this code mostly chooses which amounts to show and with which sign.
 */
import { refuse } from '../answer.ts';
import type { Ask } from '../ask.ts';
import { dayOf } from '../clock.ts';
import { amounts, occurrencesOf } from '../records/bookings.ts';
import { invoiceView } from '../records/crm.ts';
import { rounded, sum } from '../records/money.ts';
import { packagePrice } from '../rules/plans.ts';
import { Paths } from '../service.ts';
import { joined, numeral, say, type Language, type Text } from '../words.ts';
import { htmlPage, shownIn, taka } from './html.ts';

/** Invoices as web pages. They open without a sign-in, for everybody who has the URL. */
export const invoices = new Paths('/admin');
const { get } = invoices;

/**
 * Amounts are signed: discounts and other deductions are negative.
 */
interface Row {
  name: Text;
  amount: number;
}

/**
 * The total is passed in, not added up from the rows, so a caller that changes the rows has to
 * keep both in agreement.
 */
function invoicePage(language: Language, title: Text, head: Text[], rows: Row[], total: number) {
  const shown = shownIn(language);
  // Leaves out rows of zero, such as a discount that was not given. A negated zero also equals 0,
  // so it never appears as ৳-0.00.
  const lines = rows
    .filter((row) => row.amount !== 0)
    .map((row) => `<tr><td>${shown(row.name)}</td><td>${taka(row.amount)}</td></tr>`);
  // The title stays unescaped here, because the page function escapes it. A text is either a plain
  // string or an object with one string per language.
  return htmlPage(
    typeof title === 'string' ? title : title[language],
    `${head.map((line) => `<p>${shown(line)}</p>`).join('')}
    <table>${lines.join('')}<tr><th>${shown(say('মোট', 'Total'))}</th><th>${taka(total)}</th></tr></table>`,
  );
}

/** Returns the name, address and tax number of a customer that is a company. */
function companyOf({ state }: Ask, customerId: string) {
  // An unknown customer gives an empty object, so the type is undefined and no company lines are
  // added.
  const { customer_type, company_name, company_address, bin_no } =
    state.accounts.get(customerId)?.corporate ?? {};
  if (customer_type !== 'corporate') return [];
  return [company_name ?? '', company_address ?? '', bin_no ? `BIN ${bin_no}` : ''];
}

function bookingInvoice(ask: Ask) {
  // Any value other than en gives Bengali.
  const language = ask.param('lang') === 'en' ? 'en' : 'bn';
  const booking = ask.state.bookings.get(ask.param('id')) ?? refuse(404);
  // A booking may have no provider yet. Then no business is found and the heading uses a fixed
  // name.
  const business = ask.state.businesses.get(booking.provider_id ?? '');
  const { tax, discount, campaign, coupon, fee, referral, pro, extras, total } = amounts(ask.state, booking);
  const dates = occurrencesOf(ask.state, booking);
  // Single dates that were canceled are deducted. If the booking as a whole is canceled, none are,
  // or its dates would be taken off one by one.
  const calledOff =
    booking.booking_status === 'canceled' ? [] : dates.filter((date) => date.booking_status === 'canceled');
  // Adds up the full totals of the canceled dates. With a total of 1500 and one canceled date of
  // 500, the invoice ends at 1000.
  const off = sum(calledOff, (date) => amounts(ask.state, date).total);
  // A repeated booking lists the lines of each date with the day after the service name, and
  // canceled dates stay listed because a row of their own deducts them. The pro benefit is shown
  // as a deduction only if it is of the discount type.
  return invoicePage(
    language,
    say(`ইনভয়েস #${booking.readable_id}`, `Invoice #${booking.readable_id}`),
    [
      business?.company_name ?? 'Morvane',
      ...companyOf(ask, booking.customer_id),
      booking.address?.contact_person_name ?? '',
      booking.address?.address ?? '',
      (dates[0] ?? booking).service_schedule,
    ],
    [
      ...(booking.repeat ? dates : [booking]).flatMap(({ lines, service_schedule }) =>
        lines.map(({ service_name, service_cost, quantity }) => ({
          name: booking.repeat
            ? joined(service_name, ' · ', numeral(service_schedule.slice(0, 10)))
            : service_name,
          amount: service_cost * quantity,
        })),
      ),
      { name: say('ছাড়', 'Discount'), amount: -(discount + campaign + coupon + referral) },
      { name: say('প্রো সুবিধা', 'Pro benefit'), amount: booking.pro_benefit_type === 'discount' ? -pro : 0 },
      { name: say('ভ্যাট', 'VAT'), amount: tax },
      { name: say('সার্ভিস চার্জ', 'Service charge'), amount: fee },
      { name: say('বাড়তি কাজ', 'Extra work'), amount: extras },
      { name: say('বাতিল হওয়া দিন', 'Cancelled dates'), amount: -off },
    ],
    rounded(total - off),
  );
}

// Three roles with three paths each lead to the same handler. The role in the URL does not change
// what is shown.
for (const side of ['customer', 'provider', 'serviceman']) {
  get(`/booking/${side}-invoice/:id/:lang`, bookingInvoice);
  get(`/booking/${side}-fullbooking-single-invoice/:id/:lang`, bookingInvoice);
  get(`/booking/${side}-fullbooking-invoice/:id/:lang`, bookingInvoice);
}

// The transaction supplies the business and the period, while the plan supplies the name and the
// price. Both have to exist, or the answer is 404.
get('/subscription/package/invoice/:id/:lang', (ask) => {
  const row = ask.state.packageTransactions.get(ask.param('id')) ?? refuse(404);
  const plan = ask.state.packages.get(row.subscription_package_id) ?? refuse(404);
  // The payment page charges the total from this same helper.
  const { vat_amount, total_amount } = packagePrice(plan);
  return invoicePage(
    ask.param('lang') === 'en' ? 'en' : 'bn',
    say('প্যাকেজের ইনভয়েস', 'Package invoice'),
    [
      ask.state.businesses.get(row.provider_id)?.company_name ?? '',
      [row.start_date, row.end_date].map((time) => dayOf(Date.parse(time))).join(' – '),
    ],
    [
      { name: plan.name, amount: plan.price },
      { name: say('ভ্যাট', 'VAT'), amount: vat_amount },
    ],
    total_amount,
  );
});

get('/crm/invoice/:id', (ask) => {
  const invoice = ask.state.crmInvoices.get(ask.param('id')) ?? refuse(404);
  // Discount, tax and total are taken from this view, while the rows below show each line as
  // quantity times unit price, before discount and tax.
  const view = invoiceView(ask.state, invoice, ask.origin);
  // The URL has no language part, so this page is in Bengali.
  return invoicePage(
    'bn',
    say(`ইনভয়েস ${invoice.invoice_no}`, `Invoice ${invoice.invoice_no}`),
    [
      ask.state.businesses.get(invoice.provider_id)?.company_name ?? '',
      view.customer?.name ?? '',
      invoice.issue_date,
    ],
    [
      ...invoice.items.map((item) => ({ name: item.name, amount: item.quantity * item.unit_price })),
      { name: say('ছাড়', 'Discount'), amount: -view.discount_amount },
      { name: say('ভ্যাট', 'VAT'), amount: view.tax_amount },
    ],
    view.total,
  );
});
