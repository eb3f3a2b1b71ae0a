/*
 * Feeds JSON as the server sends it to the CRM records and checks the objects that come out.
 * Several tables give the same fact in different shapes, because the functions passed to
 * `arranged` look for a value in more than one place before the record reads it. The order of
 * those places matters, so some cases carry a second value that must lose.
 */
import { expect, test } from 'vitest';

import { CrmCustomer, CrmFollowUp, CrmJob, CrmService, CrmTemplate } from './crm-models';

const karim = { name: 'Karim', phone: '+8801711000001', address: 'Banani' };

// The object also comes with a `customer_name`: "Somebody" must lose, as `firstOf` is given the
// name inside the object first.
test.each([
  ['an object', { customer: karim, customer_name: 'Somebody' }],
  ['texts', { customer_name: karim.name, customer_phone: karim.phone, customer_address: karim.address }],
])('the customer of a job comes as %s', (_, json) => {
  expect(CrmJob.fromJson(json).customer).toMatchObject(karim);
});

// Names under `user` win over those beside it, so "Other" is dropped. A null last name counts as
// empty, and its space is trimmed. An empty `serviceman` yields no name, so `serviceman_name`
// steps in.
test.each([
  [{ serviceman: { user: { first_name: 'Rafi', last_name: 'Khan' }, first_name: 'Other' } }, 'Rafi Khan'],
  [{ serviceman: { first_name: 'Rafi', last_name: null } }, 'Rafi'],
  [{ serviceman: { name: 'Rafi Khan' } }, 'Rafi Khan'],
  [{ serviceman: {}, serviceman_name: 'Rafi' }, 'Rafi'],
  [{ serviceman_name: 'Rafi' }, 'Rafi'],
  [{ serviceman: null }, undefined],
])('who does the job %j is %s', (json, name) => {
  expect(CrmJob.fromJson(json).servicemanName).toBe(name);
});

// The 5 is neither text nor an object and is left out without spoiling the rest of the list.
test.each([
  { pinned_instructions: [{ body: 'Ring twice' }, 'Mind the dog', 5], pinned_notes: ['Other'] },
  { pinned_notes: [{ body: 'Ring twice' }, { body: 'Mind the dog' }] },
  { customer: { pinned_notes: ['Ring twice', 'Mind the dog'] } },
])('a serviceman reads what is pinned, as in %j', (json) => {
  expect(CrmJob.fromJson(json).pinnedInstructions).toEqual([
    { body: 'Ring twice' },
    { body: 'Mind the dog' },
  ]);
});

test('what the server leaves out has its usual value', () => {
  expect(CrmJob.fromJson({ items: [{ name: 'Fan' }] })).toMatchObject({
    status: 'pending',
    items: [{ quantity: 1 }],
  });
  // Without a single value there is no customer at all, rather than one full of gaps.
  expect(CrmJob.fromJson({}).customer).toBeUndefined();
  expect(CrmService.fromJson({}).isActive).toBe(true);
  expect(CrmFollowUp.fromJson({ customer: { id: 7 } })).toMatchObject({ customerId: '7', channel: 'call' });
});

// The choice is made field by field: a null under "stats" gives way to the 3 beside it, while the
// 5 there beats the 9.
test('the figures of a customer stand under "stats" or beside the name', () => {
  const { stats } = CrmCustomer.fromJson({
    stats: { total_jobs: null, total_due: 5 },
    total_jobs: 3,
    total_due: 9,
  });
  expect(stats).toEqual({ totalJobs: 3, totalDue: 5 });
});

test.each([
  [{ name: { en: 'Hi', bn: 'সালাম' } }, { en: 'Hi', bn: 'সালাম' }],
  [
    { name_en: 'Hi', name_bn: 'সালাম' },
    { en: 'Hi', bn: 'সালাম' },
  ],
  [{ name: 'Hi' }, { en: 'Hi', bn: 'Hi' }],
])('a message to begin with may come as %j', (json, name) => {
  expect(CrmTemplate.fromJson({ template: 'thanks', ...json })).toMatchObject({ key: 'thanks', name });
});
