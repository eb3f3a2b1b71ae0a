/*
 * Checks `LineDrafts` the way a form uses it: the tests assign typed texts to the drafts in place,
 * then read problem, total and JSON, which are computed from those texts.
 */
import { expect, test } from 'vitest';

import { LineDrafts } from './line-drafts';

test('a line from the catalogue stays one, whatever is written over it', () => {
  const lines = new LineDrafts([{}, { crmServiceId: 's1', name: 'AC wash', quantity: 1, unitPrice: 1200.5 }]);
  const [empty, wash] = lines.all;
  if (!empty || !wash) throw new Error('No lines');
  expect(wash.typedPrice).toBe('১২০০.৫');
  wash.name = ' AC wash, 2 ton ';
  wash.typedQuantity = '১.৫';
  wash.typedPrice = '১,২০০';
  // The first line still has no name, which blocks the whole list although the second one is
  // valid.
  expect(lines.problem).toBe('crm_items_required');
  lines.remove(empty);
  expect(lines.problem).toBeUndefined();
  expect(wash.total).toBe(1800);
  expect(lines.all.map((line) => line.toJobJson())).toEqual([
    { crm_service_id: 's1', crm_package_id: null, name: 'AC wash, 2 ton', quantity: 1.5, unit_price: 1200 },
  ]);
});

test.each(['', '1.2.3', 'দুই'])('a quantity of %j is refused, and counts as none meanwhile', (typed) => {
  const lines = new LineDrafts([{ name: 'Tap', unitPrice: 300 }]);
  for (const line of lines.all) line.typedQuantity = typed;
  expect(lines.problem).toBe('crm_not_a_number');
  // The unreadable quantity is taken as 0, so 0 × 300 gives 0 and not `NaN`.
  expect(lines.all[0]?.total).toBe(0);
});
