import { expect, test, vi } from 'vitest';

import { network } from '#/platform/network';
import { CrmCustomer } from '#/shared/crm/crm-models';
import { providerApp } from '#/test-app';

import { CustomerDrafts } from './customer-drafts';
import { CustomerForm } from './customer-form';
import { CustomerList } from './customer-list';
import { OpenCustomer } from './open-customer';
import { tagColor } from './tag-color';

const lead = CrmCustomer.fromJson({ id: '7', name: 'Noor Gym', email: 'a@b.example', stage: 'lead' });

test.each([
  ['of a new customer only what is known', {}, 'customer', {}, { lead_status: null, source: 'manual' }],
  ['a new lead as new', {}, 'lead', { phone: ' 01811 ' }, { phone: '01811', lead_status: 'new' }],
  [
    'no company and no lead status once they are hidden',
    lead,
    'customer',
    { companyName: 'Noor Ltd', email: '', stage: 'customer' },
    { email: '', phone: '', company_name: null, lead_status: null },
  ],
])('the form sends %s', (_, customer, stage, written, sent) => {
  const form = new CustomerForm(customer, stage);
  form.write({ name: 'Noor', ...written });
  expect(form.content).toMatchObject({ name: 'Noor', tag_ids: [], ...sent });
  expect('email' in form.content).toBe('email' in sent);
  expect('note' in form.content).toBe(false);
});

test('a known phone number leads to who has it, and what was typed outlives the app', async () => {
  const first = await providerApp();
  const { backend, device } = first;
  const [known] = backend.state.crmCustomers.all();
  const before = first.find(CustomerDrafts);
  const begun = before.of(undefined, 'customer');
  await begun.open();
  begun.form.value?.write({ name: 'Noor', phone: known?.phone ?? '' });
  expect(await before.save(begun)).toEqual({ isSaved: false, existingId: known?.id });

  const { find } = await providerApp({ device, backend });
  const drafts = find(CustomerDrafts);
  const draft = drafts.of(undefined, 'customer');
  await draft.open();
  expect(draft.form.value?.values.name).toBe('Noor');
  draft.form.value?.write({ phone: '01999000000' });
  expect(await drafts.save(draft)).toEqual({ isSaved: true, existingId: undefined });
  expect(draft.form.value?.values.name).toBe('');
  const last = (await providerApp({ device, backend })).find(CustomerDrafts).of(undefined, 'customer');
  await last.open();
  expect(last.isChanged).toBe(false);
});

test('typing asks once, and never shows the rows of the search before', async () => {
  const { backend, last } = await providerApp();
  const list = new CustomerList();
  await list.load();
  const before = backend.requests.length;
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  for (const typed of ['০', '০১৮', ' ০১৮১১-০০ ']) list.type(typed);
  vi.advanceTimersByTime(449);
  expect(list.rows.items?.length).toBeGreaterThan(0);
  vi.advanceTimersByTime(1);
  vi.useRealTimers();
  expect(list.rows.items).toBeUndefined();
  await vi.waitFor(() => expect(list.rows.items?.length).toBeGreaterThan(0));
  expect(backend.requests).toHaveLength(before + 1);
  expect(String(last('/crm/customers')?.query)).toBe('search=0181100&sort=recent&limit=25&offset=1');
});

test.each([
  ['is not entered again', false, { name: 'Noor Gym', area: 'Banani' }, ['Noor Gym']],
  ['is not entered again after a look elsewhere', true, {}, ['Noor']],
  ['stays when the form is used for the next one', true, { name: 'Rahim' }, ['Noor', 'Rahim']],
])('a customer who has arrived though nobody answered %s', async (_, isLeft, written, names) => {
  const { backend, find } = await providerApp();
  const drafts = find(CustomerDrafts);
  const draft = drafts.of(undefined, 'lead');
  await draft.open();
  draft.form.value?.write({ name: 'Noor' });
  const { fetch } = network;
  network.fetch = async (request) => {
    await fetch(request);
    throw new TypeError('Lost');
  };
  expect((await drafts.save(draft)).isSaved).toBe(false);
  network.fetch = fetch;
  if (isLeft) await drafts.of(undefined, 'lead').open();
  draft.form.value?.write(written);
  expect((await drafts.save(draft)).isSaved).toBe(true);
  const entered = backend.state.crmCustomers.all(({ name }) => typeof name === 'string');
  expect(entered.map(({ name }) => name)).toEqual(names);
});

test('a namesake from before is not taken for the customer whose request got lost', async () => {
  const { backend, find } = await providerApp();
  const [some] = backend.state.crmCustomers.all(({ stage }) => stage === 'customer');
  if (!some) throw new Error('No customers');
  backend.state.crmCustomers.add({ ...some, id: 'old', name: 'Noor', phone: '', area: 'Mirpur' });
  const drafts = find(CustomerDrafts);
  const draft = drafts.of(undefined, 'customer');
  await draft.open();
  draft.form.value?.write({ name: 'Noor', area: 'Banani' });
  const { fetch } = network;
  network.fetch = () => Promise.reject(new TypeError('Lost'));
  expect((await drafts.save(draft)).isSaved).toBe(false);
  network.fetch = fetch;
  expect((await drafts.save(draft)).isSaved).toBe(true);
  const areas = backend.state.crmCustomers.all(({ name }) => name === 'Noor').map(({ area }) => area);
  expect(areas).toEqual(['Mirpur', 'Banani']);
});

test('a change that was begun earlier keeps what was changed elsewhere since', async () => {
  const first = await providerApp();
  const { backend, device } = first;
  const [customer] = backend.state.crmCustomers.all(({ stage }) => stage === 'customer');
  if (!customer) throw new Error('No customers');
  const begun = first.find(CustomerDrafts).of(customer.id, 'customer');
  await begun.open();
  begun.form.value?.write({ name: 'Noor', email: '' });
  const { find } = await providerApp({ device, backend });
  Object.assign(customer, { area: 'Banani' });
  const drafts = find(CustomerDrafts);
  const draft = drafts.of(customer.id, 'customer');
  await draft.open();
  const tagIds = backend.state.crmTags.all().map(({ id }) => id);
  Object.assign(customer, { tag_ids: tagIds });
  expect((await drafts.save(draft)).isSaved).toBe(true);
  expect(backend.state.crmCustomers.get(customer.id)).toMatchObject({
    name: 'Noor',
    email: null,
    area: 'Banani',
    tag_ids: tagIds,
  });
});

test('what to know of a customer stands once, and who is deleted stays so without an answer', async () => {
  const { backend } = await providerApp();
  const [note] = backend.state.crmNotes.all(({ is_pinned }) => is_pinned);
  if (!note) throw new Error('Nothing is pinned');
  backend.state.crmNotes.add({ ...note, id: 'n1', type: 'instruction', is_pinned: false });
  backend.state.crmNotes.add({ ...note, id: 'n2', type: 'call', is_pinned: false });
  const open = new OpenCustomer(note.customer_id);
  await open.load();
  expect(open.pinned.map(({ id }) => id)).toEqual([note.id, 'n1']);
  const { fetch } = network;
  network.fetch = async (request) => {
    await fetch(request);
    throw new TypeError('Lost');
  };
  expect(await open.delete()).toBe(false);
  network.fetch = fetch;
  expect(await open.delete()).toBe(true);
  await open.load();
  expect(open.customer.value?.id).toBe(note.customer_id);
});

test.each([
  ['#10B981', '#10B981'],
  ['80FF0000', '#FF000080'],
  ['blue', '#3B82F6'],
  [undefined, '#3B82F6'],
])('the tag colour %s is drawn as %s', (text, color) => expect(tagColor(text)).toBe(color));
