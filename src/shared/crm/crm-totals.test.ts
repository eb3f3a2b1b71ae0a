/*
 * Checks `crmTotals` with different terms on a fixed subtotal of 2 × 150 + 1 × 100 = 400.
 */
import { expect, test } from 'vitest';

import { crmTotals } from './crm-totals';

const lines = [
  { quantity: 2, unitPrice: 150 },
  { quantity: 1, unitPrice: 100 },
];

// Tax applies to what the discount leaves: 400 − 40 = 360, and 5% of that is 18. A flat 500 is cut
// to 400, so the total stops at 0.
test.each([
  [{}, { subtotal: 400, discount: 0, tax: 0, total: 400 }],
  [
    { discountType: 'percent', discountValue: 10, taxPercent: 5 },
    { subtotal: 400, discount: 40, tax: 18, total: 378 },
  ],
  [
    { discountType: 'flat', discountValue: 500, taxPercent: 5 },
    { subtotal: 400, discount: 400, tax: 0, total: 0 },
  ],
  [
    { discountType: 'none', discountValue: 50 },
    { subtotal: 400, discount: 0, tax: 0, total: 400 },
  ],
])('two hours and one part with %o come to %o', (terms, figures) => {
  expect(crmTotals(lines, terms)).toEqual(figures);
});
