/*
 * Sums up a provider's business for the dashboard, and serves the account details and the
 * corporate application. The dashboard turns the period into a first day, from, and selects jobs,
 * payments and marketplace earnings by it; the chart then splits the same payments and earnings by
 * label. Amounts owed, pending jobs and top customers don't depend on the period. The application
 * is the one handler here that stores anything, in business.crm.
 */
import { ok } from '../../answer.ts';
import { day, dayOf, instant } from '../../clock.ts';
import { crmCustomerView } from '../../records/crm.ts';
import { rounded, sum } from '../../records/money.ts';
import { ratingOf } from '../../records/people.ts';
import { owedOf, statusOf } from '../../rules/crm.ts';
import { Paths } from '../../service.ts';
import { mine, optional } from './own-rows.ts';

export const crmOverview = new Paths('/api/v1/provider/crm');
const { get, post } = crmOverview;

get('/dashboard', (ask) => {
  const { state, business, now } = ask;
  const today = dayOf(now);
  const period = ask.query('period') || 'month';
  // On 10 May, 'week' starts on 4 May, which makes seven days including today, 'month' on 1 May
  // and 'year' on 1 January. An unknown period counts as today.
  const from =
    {
      today,
      week: dayOf(now - 6 * day),
      month: `${today.slice(0, 7)}-01`,
      year: `${today.slice(0, 4)}-01-01`,
    }[period] ?? today;
  const since = (time: string) => dayOf(Date.parse(time)) >= from;
  const allJobs = mine(ask, state.crmJobs);
  const jobs = allJobs.filter(({ scheduled_at }) => {
    const date = scheduled_at.slice(0, 10);
    return date >= from && date <= today;
  });
  // Drafts and void invoices are left out here, and their payments with them, since payments are
  // taken from this list.
  const invoices = mine(ask, state.crmInvoices).filter((one) => one.state === 'open');
  const payments = invoices
    .flatMap((one) => one.payments)
    .filter((payment) => payment.paid_at.slice(0, 10) >= from);
  const splits = state.splits.all((split) => split.provider_id === business.id && since(split.created_at));
  const customers = mine(ask, state.crmCustomers);
  const collected = sum(payments, (payment) => payment.amount);
  const earned = sum(splits, (split) => split.provider_earning);
  const { avg_rating, rating_count } = ratingOf(state, 'provider_id', business.id);
  // Labels are the beginnings of dates: ten characters name a day, seven a month. The loop below
  // goes day by day and skips repeats, so 'year' on 10 May gives five labels, January to May.
  const length = period === 'year' ? 7 : 10;
  const labels: string[] = [];
  for (let time = instant(from); time <= now; time += day) {
    const label = dayOf(time).slice(0, length);
    if (!labels.includes(label)) labels.push(label);
  }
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
      // Counts the jobs of all time, like the list that this number opens.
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
  // Takes out customer_type because the reply carries it as account_type, and company_address so
  // that it isn't sent.
  const { customer_type, company_address: _, ...crm } = business.crm;
  return ok({
    account_type: customer_type === 'corporate' ? 'corporate' : 'individual',
    ...crm,
    serviceman_count: state.servicemen.all((man) => man.provider_id === business.id && !man.deleted_at)
      .length,
  });
});

post('/corporate/apply', (ask) => {
  // Applying again sets the status back to 'pending' and clears the earlier note. The required
  // fields are read before Object.assign writes, so a missing one leaves business.crm unchanged.
  Object.assign(ask.business.crm, {
    corporate_status: 'pending',
    company_name: ask.needed('company_name'),
    trade_license_no: ask.needed('trade_license_no'),
    bin_no: optional(ask, 'bin_no'),
    corporate_note: null,
  });
  return ok(null, 'default_store_200');
});
