/*
 * Checks the rules of the job form, of an open job and of the line items. The tests of form and
 * items build their objects directly, while the one about invoices starts the app and counts what
 * its test backend stores. Several inputs are typed in Bengali digits, so they also cover the way
 * from typed text to the numbers that are sent.
 */
import { expect, test } from 'vitest';

import type { CrmCustomer } from '#/shared/crm/crm-models';
import { providerApp } from '#/test-app';

import { JobForm } from './job-form';
import { addLine, linesOf, problemOfAll } from './lines';
import { OpenJob } from './open-job';

const rahim = { id: 'c1', name: 'Rahim', address: 'Banani' };
const karim: CrmCustomer = { id: 'c2', name: 'Karim', address: 'Uttara' };

// Each step builds on the form as the one before left it, so their order matters. Addresses taken
// from a customer change with the customer, but the typed 'Gulshan' survives the next choice. A
// blank text gives the typed address up, and the choice after it fills in 'Uttara' again.
test('the work is where the customer lives, until another place is written', () => {
  const form = new JobForm({ customer: rahim });
  const address = () => form.values.address;
  expect(address()).toBe('Banani');
  form.choose(karim);
  expect(address()).toBe('Uttara');
  form.writeCustomer({ isNewCustomer: true });
  expect(address()).toBe('');
  form.writeCustomer({ newCustomer: { name: 'Bilkis', phone: '', address: 'Mirpur' } });
  expect(address()).toBe('Mirpur');
  form.writeCustomer({ isNewCustomer: false });
  expect(address()).toBe('Uttara');
  form.write({ address: 'Gulshan' });
  form.choose(rahim);
  expect(address()).toBe('Gulshan');
  form.write({ address: ' ' });
  form.choose(karim);
  expect(address()).toBe('Uttara');
});

test('the end of a job makes its invoice, once', async () => {
  const { backend } = await providerApp();
  const [onTheWay] = backend.state.crmJobs.all(({ status }) => status === 'on_the_way');
  const open = new OpenJob(onTheWay?.id ?? '');
  await open.setStatus('ongoing');
  // Counted after the step to 'ongoing', so that the one additional invoice can only come from
  // what follows: completing the job and then asking for its invoice.
  const before = backend.state.crmInvoices.all().length;
  expect(await open.setStatus('completed')).toBe(true);
  const invoice = open.record.value?.invoice?.id;
  expect(invoice).toBeDefined();
  expect(await open.invoice()).toBe(invoice);
  expect(backend.state.crmInvoices.all()).toHaveLength(before + 1);
});

test('a line from the catalogue stays one, whatever is written over it, and takes the place of empty ones', () => {
  const form = new JobForm({ items: [{}, { name: 'Work' }] });
  const wash = { crmServiceId: 's1', name: 'AC wash', quantity: 1, unitPrice: 1200.5 };
  form.write({ lines: addLine(form.values.lines, wash) });
  // The empty item made way for the new one, which therefore comes second, after 'Work'.
  const [, added] = form.values.lines;
  expect(added).toMatchObject({ price: '১২০০.৫' });
  const typed = { name: ' AC wash, 2 ton ', quantity: '১.৫', price: '১,২০০' };
  form.write({ lines: form.values.lines.map((line) => (line === added ? { ...line, ...typed } : line)) });
  // '১.৫' is read as 1.5 and '১,২০০' as 1200, so the sum is 1.5 × 1200 = 1800; 'Work' has no price
  // and adds 0.
  expect(form.totals.total).toBe(1800);
  expect(form.content.items).toMatchObject([
    { name: 'Work' },
    { crm_service_id: 's1', crm_package_id: null, name: 'AC wash, 2 ton', quantity: 1.5, unit_price: 1200 },
  ]);
});

test.each([
  ['', 'crm_not_a_number'],
  ['1.2.3', 'crm_not_a_number'],
  ['দুই', 'crm_not_a_number'],
  ['২', undefined],
])('a quantity of %j is told as %s', (quantity, problem) => {
  // Name and price are valid here, so only the quantity can cause a problem. The empty item added
  // below has no name, and that is reported before any error in a number.
  const lines = linesOf([{ name: 'Tap', unitPrice: 300 }]).map((line) => ({ ...line, quantity }));
  expect(problemOfAll(lines)).toBe(problem);
  expect(problemOfAll(addLine(lines))).toBe('crm_items_required');
});
