import { expect, test } from 'vitest';

import type { CrmCustomer } from '#/shared/crm/crm-models';
import { loseAnswer, providerApp } from '#/test-app';

import { JobForm } from './job-form';
import { OpenJob } from './open-job';
import { PvCrmJobController } from './pv-crm-job-controller';

const rahim = { id: 'c1', name: 'Rahim', address: 'Banani' };
const karim: CrmCustomer = { id: 'c2', name: 'Karim', address: 'Uttara' };

test('the work is where the customer lives, until another place is written', () => {
  const form = new JobForm({ customer: rahim });
  expect(form.address).toBe('Banani');
  form.choose(karim);
  expect(form.address).toBe('Uttara');
  form.isNewCustomer = true;
  expect(form.address).toBe('');
  form.isNewCustomer = false;
  form.address = 'Gulshan';
  form.choose(rahim);
  expect(form.address).toBe('Gulshan');
  form.address = ' ';
  form.choose(karim);
  expect(form.address).toBe('Uttara');
});

test('a job whose answer got lost is entered once', async () => {
  const { backend, find, last } = await providerApp();
  const jobs = find(PvCrmJobController);
  const [customer] = backend.state.crmCustomers.all();
  const draft = jobs.draftOf(undefined, customer?.id);
  await draft.open();
  const form = draft.form.value as JobForm;
  form.title = 'Sofa wash';
  form.typedMinutes = '৯০';
  form.price.lines.add({ name: 'Sofa', unitPrice: 1200 });
  const before = backend.state.crmJobs.all().length;

  loseAnswer();
  expect(await jobs.save(draft)).toBeUndefined();
  expect(draft.form.value).toBe(form);
  const saved = await jobs.save(draft);
  expect(saved).toMatchObject({ title: 'Sofa wash', total: 1200, durationMinutes: 90 });
  expect(backend.state.crmJobs.all()).toHaveLength(before + 1);
  expect(last('/jobs')).toMatchObject({ method: 'GET' });
  expect(draft.form.value?.title).toBe('');
});

test('somebody new comes into the book once, though the answer got lost', async () => {
  const { backend, find } = await providerApp();
  const jobs = find(PvCrmJobController);
  const draft = jobs.draftOf();
  await draft.open();
  const form = draft.form.value as JobForm;
  form.isNewCustomer = true;
  form.newCustomer = { name: 'Bilkis', phone: '01811223344', address: 'Mirpur' };
  form.title = 'Fan';
  form.price.lines.add({ name: 'Repair', unitPrice: 500 });
  loseAnswer();
  await jobs.save(draft);
  form.note = 'Bring a ladder';
  expect(await jobs.save(draft)).toMatchObject({ note: 'Bring a ladder', customer: { name: 'Bilkis' } });
  expect(backend.state.crmCustomers.all(({ name }) => name === 'Bilkis')).toHaveLength(1);
  expect(backend.state.crmJobs.all(({ title }) => title === 'Fan')).toHaveLength(1);
});

test('the end of a job makes its invoice, once', async () => {
  const { backend } = await providerApp();
  const [onTheWay] = backend.state.crmJobs.all(({ status }) => status === 'on_the_way');
  const open = new OpenJob(onTheWay?.id ?? '');
  await open.setStatus('ongoing');
  const before = backend.state.crmInvoices.all().length;
  expect(await open.setStatus('completed')).toBe(true);
  await open.load();
  const invoice = open.record.value?.invoice?.id;
  expect(invoice).toBeDefined();
  expect(await open.invoice()).toBe(invoice);
  expect(backend.state.crmInvoices.all()).toHaveLength(before + 1);
});

test('an old draft of a job takes nothing back that was changed since, not even after a new start', async () => {
  const { backend, device, find } = await providerApp();
  const [row] = backend.state.crmJobs.all(({ serviceman_id }) => serviceman_id !== null);
  if (!row) throw new Error('No job');
  const begun = find(PvCrmJobController).draftOf(row.id);
  await begun.open();
  (begun.form.value as JobForm).note = 'Third floor';
  await new OpenJob(row.id).assign(null);

  const jobs = (await providerApp({ device, backend })).find(PvCrmJobController);
  const draft = jobs.draftOf(row.id);
  await draft.open();
  row.title = 'Fridge';
  expect(await jobs.save(draft)).toMatchObject({ note: 'Third floor', title: 'Fridge' });
  expect(row.serviceman_id).toBeNull();
});

test('a discount keeps its kind, whatever somebody else made of it meanwhile', async () => {
  const { backend, find } = await providerApp();
  const jobs = find(PvCrmJobController);
  const [row] = backend.state.crmJobs.all();
  if (!row) throw new Error('No job');
  Object.assign(row, { discount_type: 'flat', discount_value: 100 });
  const draft = jobs.draftOf(row.id);
  await draft.open();
  const form = draft.form.value as JobForm;
  form.price.typedDiscount = '200';
  Object.assign(row, { discount_type: 'percent', discount_value: 10 });
  await jobs.save(draft);
  expect(row).toMatchObject({ discount_type: 'flat', discount_value: 200 });
});

test('a job that is being written outlives the app, and is still entered once', async () => {
  const { backend, device, find } = await providerApp();
  const begun = find(PvCrmJobController).draftOf();
  await begun.open();
  const before = begun.form.value as JobForm;
  before.isNewCustomer = true;
  before.newCustomer = { name: 'Bilkis', phone: '01811223344', address: 'Mirpur' };
  before.title = 'Fan';
  before.price.lines.add({ crmServiceId: 's1', name: 'Repair', unitPrice: 500 });
  for (const line of before.price.lines.all) line.typedQuantity = '২';
  before.price.discountType = 'flat';
  before.price.typedDiscount = '50';
  before.sendConfirmation = true;
  loseAnswer();
  await find(PvCrmJobController).save(begun);

  const again = await providerApp({ device, backend });
  const jobs = again.find(PvCrmJobController);
  const draft = jobs.draftOf();
  await draft.open();
  const form = draft.form.value as JobForm;
  expect(form.content).toEqual(before.content);
  form.newCustomer = { ...form.newCustomer, address: 'Uttara' };
  expect(form.address).toBe('Uttara');
  expect(await jobs.save(draft)).toMatchObject({ total: 950, address: 'Uttara' });
  expect(backend.state.crmJobs.all(({ title }) => title === 'Fan')).toHaveLength(1);

  const last = (await providerApp({ device, backend })).find(PvCrmJobController).draftOf();
  await last.open();
  expect(last.isChanged).toBe(false);
});
