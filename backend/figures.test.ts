/*
 * Tests the numbers that reports, dashboards and invoices show, and how typed phone numbers are
 * normalized. Each server test starts its own backend, edits the sample rows directly in its state
 * and then reads the result through a request or a rule. Fixed clocks make the periods
 * predictable.
 */
import { expect, test } from 'vitest';

import { instant } from './clock.ts';
import { addInvoice } from './rules/crm.ts';
import { phoneDigits } from './state.ts';
import { setUp } from './test-caller.ts';

test('no two invoices have one number, also where one was deleted', () => {
  const { backend } = setUp();
  const { crmInvoices } = backend.state;
  // With one row gone, a number taken from the count of invoices could repeat one that is still in
  // use.
  const [first, ...rest] = crmInvoices.all();
  crmInvoices.delete(first!.id);
  const { provider_id, customer_id, items } = first!;
  const added = addInvoice(backend, { provider_id, customer_id, items });
  expect(added.invoice_no).toMatch(/^INV-\d{4}$/);
  expect(rest.map((one) => one.invoice_no)).not.toContain(added.invoice_no);
});

test("a year's first days are compared with as many of the year before", async () => {
  const { backend, as } = setUp({ now: () => instant('2027-01-03 12:00') });
  const { state } = backend;
  const man = state.servicemanOf(state.accountBy('01711000003')!);
  const [job, other, ...rest] = state.bookings.all((one) => one.serviceman_id === man?.id && !one.repeat);
  // June 2026 lies outside the compared days, so these jobs would lower the yearly change only if
  // the whole of 2026 were counted.
  for (const one of rest) one.service_schedule = '2026-06-01 10:00:00';
  job!.service_schedule = '2027-01-02 10:00:00';
  other!.service_schedule = '2026-01-02 10:00:00';
  const { content } = await as('serviceman')('GET', '/api/v1/serviceman/dashboard/booking-statistics');
  // One job this January against none in the previous month's days gives 100; against one on 2
  // January 2026 it gives 0.
  expect(content).toMatchObject({
    this_month: { total_bookings: 1, change: 100 },
    this_year: { total_bookings: 1, change: 0 },
  });
});

test('nothing is paid or owed for what was canceled, and the newest comes first', async () => {
  const { as } = setUp();
  const report = (booking_status: string) =>
    as('provider')('POST', '/api/v1/provider/report/booking?limit=50&offset=1', { booking_status });
  const { booking_amount } = (await report('canceled')).content as { booking_amount: object };
  expect(booking_amount).toMatchObject({ total_paid_booking_amount: 0, total_unpaid_booking_amount: 0 });
  const { content } = await report('all');
  const { data } = (content as { filtered_bookings: { data: { created_at: string }[] } }).filtered_bookings;
  // Equal times may stand in any order, since only the times are compared.
  const times = data.map((one) => one.created_at);
  expect(times).toEqual(times.toSorted().toReversed());
});

test('the CRM counts the work of its period, and all that waits', async () => {
  const { backend, as } = setUp({ now: () => instant('2027-03-05 09:00') });
  const jobs = backend.state.crmJobs.all();
  // These jobs lie outside today, so they can't add to `total`, but they still have to count as
  // `pending`.
  for (const job of jobs) Object.assign(job, { scheduled_at: '2027-04-20 10:00:00', status: 'pending' });
  Object.assign(jobs[0]!, { scheduled_at: '2027-03-05 16:00:00', status: 'completed' });
  const { content } = await as('provider')('GET', '/api/v1/provider/crm/dashboard?period=today');
  const own = jobs.filter((job) => job.provider_id === jobs[0]!.provider_id);
  expect(content).toMatchObject({ jobs: { total: 1, completed: 1, pending: own.length - 1 } });
});

test.each(['01711000001', '1711000001', '+880 1711-000001', '008801711000001', '+88001711000001'])(
  '%s is one number',
  (typed) => expect(phoneDigits(typed)).toBe('8801711000001'),
);
