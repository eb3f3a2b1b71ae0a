/*
 * Tests the customer form, the customer list, the customer search, the data of an open customer
 * and the tag colours. Most tests run against the backend of `providerApp`, whose state they
 * prepare directly and whose recorded requests they count. The form and colour tests need no app,
 * as they compare plain input with output.
 */
import { expect, test, vi } from 'vitest';

import { CrmCustomer } from '#/shared/crm/crm-models';
import { loseAnswer, providerApp } from '#/test-app';

import { CustomerForm } from './customer-form';
import { CustomerList } from './customer-list';
import { OpenCustomer } from './open-customer';
import { CustomerSearch } from './pick-customer';
import { tagColor } from './tag-color';

const lead = CrmCustomer.fromJson({ id: '7', name: 'Noor Gym', email: 'a@b.example', stage: 'lead' });

// Each row holds the test's name, the existing customer, the stage of the form, what the user
// writes and what must be sent.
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
  // The customer is spread last, so in the third row the form starts as a 'lead' despite the stage
  // 'customer' beside it. Writing the stage then turns it into a customer, which is the switch
  // under test.
  const form = new CustomerForm({ stage, ...customer });
  form.write({ name: 'Noor', ...written });
  expect(form.content).toMatchObject({ name: 'Noor', tag_ids: [], ...sent });
  // `toMatchObject` ignores extra keys, so an unexpected email needs its own check. An email that
  // was never there must be left out, while one that was cleared must be sent as ''.
  expect('email' in form.content).toBe('email' in sent);
  expect('note' in form.content).toBe(false);
});

test('typing asks once, and never shows the rows of the search before', async () => {
  const { backend, last } = await providerApp();
  const list = new CustomerList();
  await list.load();
  const before = backend.requests.length;
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  for (const typed of ['০', '০১৮', ' ০১৮১১-০০ ']) list.type(typed);
  // Typing asks 450 ms after the last key. At 449 ms the old rows must still stand; one
  // millisecond later they must be gone, before any answer has come.
  vi.advanceTimersByTime(449);
  expect(list.rows.items?.length).toBeGreaterThan(0);
  vi.advanceTimersByTime(1);
  vi.useRealTimers();
  expect(list.rows.items).toBeUndefined();
  await vi.waitFor(() => expect(list.rows.items?.length).toBeGreaterThan(0));
  // Three inputs in a row lead to one request, made for the last text.
  expect(backend.requests).toHaveLength(before + 1);
  // The Bangla digits arrive as 0–9, without the spaces and the hyphen: ' ০১৮১১-০০ ' becomes
  // 0181100.
  expect(String(last('/crm/customers')?.query)).toBe('search=0181100&sort=recent&limit=25&offset=1');
});

test.each(['+880 1911-223344', '৮৮০১৯১১২২৩৩৪৪', '01911-223344'])(
  'a customer is found by %s, with a dial code in the book or without',
  async (typed) => {
    const { backend } = await providerApp();
    const [one, other] = backend.state.crmCustomers.all(({ stage }) => stage === 'customer');
    // Two customers get the same number, one in local form and one with the dial code. Whichever
    // way it is typed, both must be found.
    Object.assign(one ?? {}, { phone: '01911223344' });
    Object.assign(other ?? {}, { phone: '+880 1911-223344' });
    const search = new CustomerSearch();
    search.wanted = typed;
    await search.run();
    expect(new Set(search.items?.map(({ id }) => id))).toEqual(new Set([one?.id, other?.id]));
  },
);

test('whoever picks a customer waits for one page of leads, and finds those of the last page', async () => {
  const { backend } = await providerApp();
  const { crmCustomers } = backend.state;
  const [one] = crmCustomers.all(({ stage }) => stage === 'lead');
  if (!one) throw new Error('No leads');
  // Adds 300 leads, 'Lead 100' to 'Lead 399', far more than the first page holds.
  for (let at = 100; at < 400; at++) crmCustomers.add({ ...one, id: `l${at}`, name: `Lead ${at}` });
  const leadPages = () => backend.requests.filter(({ path }) => path.endsWith('/crm/leads')).length;
  const search = new CustomerSearch();
  await search.run();
  // Without a search, one page of leads must be enough; the lead added last is already on it.
  expect([search.items?.some(({ name }) => name === 'Lead 399'), leadPages()]).toEqual([true, 1]);
  // 'Lead 100' is found only after the remaining pages have been loaded, and its Bangla digits
  // must match the plain ones in the name.
  search.wanted = 'lead ১০০';
  await search.run();
  expect(search.items?.map(({ name }) => name)).toEqual(['Lead 100']);
});

test('what to know of a customer stands once, and who is deleted unheard is gone', async () => {
  const { backend } = await providerApp();
  const [note] = backend.state.crmNotes.all(({ is_pinned }) => is_pinned);
  if (!note) throw new Error('Nothing is pinned');
  // 'n1' belongs to the notes to read first because of its type, though it isn't pinned. 'n2' is
  // neither pinned nor an instruction and must be left out.
  backend.state.crmNotes.add({ ...note, id: 'n1', type: 'instruction', is_pinned: false });
  backend.state.crmNotes.add({ ...note, id: 'n2', type: 'call', is_pinned: false });
  const open = new OpenCustomer(note.customer_id);
  await open.load();
  expect(open.pinned.map(({ id }) => id)).toEqual([note.id, 'n1']);
  // Even when the answer to the deletion is lost, `delete` must resolve to true and the customer
  // must be gone from the backend.
  loseAnswer();
  expect(await open.delete()).toBe(true);
  expect(backend.state.crmCustomers.get(note.customer_id)).toBeUndefined();
});

// Eight digits have the opacity in front, which CSS expects at the end: '80FF0000' becomes
// '#FF000080'. A text that is no such colour, or none at all, gives the default.
test.each([
  ['#10B981', '#10B981'],
  ['80FF0000', '#FF000080'],
  ['blue', '#3B82F6'],
  [undefined, '#3B82F6'],
])('the tag colour %s is drawn as %s', (text, color) => expect(tagColor(text)).toBe(color));
