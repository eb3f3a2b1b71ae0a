/*
 * Checks how raw extras are read, with defaults, totals and photo URLs, and how the booking's
 * status changes pending ones.
 */
import { expect, test } from 'vitest';

import { network } from '#/platform/network';

import { extraList, extrasOf } from './extra-model';

// Without a total, 2.5 × 100 gives 250. An empty photo_full_path still wins over photo_url, since
// `??` passes over just null and undefined.
test.each([
  [{ unit_price: '250' }, { quantity: 1, total: 250, status: 'pending' }],
  [{ quantity: 2.5, unit_price: 100, total: null }, { total: 250 }],
  [
    { total: 80, status: 'approved' },
    { total: 80, status: 'approved' },
  ],
  [{ photo: '/extras/a.png' }, { photo: `${network.origin}/storage/app/public/extras/a.png` }],
  [{ photo: 'extras/a.png' }, { photo: `${network.origin}/storage/app/public/extras/a.png` }],
  [{ photo_url: 'https://x.example/a.png' }, { photo: 'https://x.example/a.png' }],
  [{ photo_full_path: '', photo_url: 'https://x.example/a.png' }, { photo: undefined }],
])('%j is an extra charge', (json, extra) => {
  // The 5 isn't a record, so it is dropped.
  expect(extraList.read([json, 5])).toEqual([expect.objectContaining(extra)]);
  // A null `data` lets the search go on to `extras`.
  expect(extraList.read({ data: null, extras: [json] })).toHaveLength(1);
});

test.each([
  ['ongoing', ['pending', 'approved']],
  ['completed', ['unanswered', 'approved']],
  ['canceled', ['unanswered', 'approved']],
])('extra work of a job that is %s stands as %j', (bookingStatus, expected) => {
  // Item 1 has no status and so starts as pending.
  const extras = extraList.read([{ id: 1 }, { id: 2, status: 'approved' }]);
  expect(extrasOf({ extras, bookingStatus }).map(({ status }) => status)).toEqual(expected);
});
