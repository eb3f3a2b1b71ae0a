/*
 * Checks which URLs `readPaymentResult` accepts, and what it reads from their `flag` and `token`.
 */
import { expect, test } from 'vitest';

import { readPaymentResult } from './payment-result';

// Base64 of "&&attribute_id=100001&&transaction_reference=t-1"
const token = 'JiZhdHRyaWJ1dGVfaWQ9MTAwMDAxJiZ0cmFuc2FjdGlvbl9yZWZlcmVuY2U9dC0x';

// In the `next` case, `flag` is encoded inside another parameter, so it isn't read as one.
// `toString` is inherited by plain objects, so it is refused because the lookup accepts own keys
// only.
test.each([
  [`/payment/result?flag=success&&token=${token}`, 'paid'],
  ['/payment/result?flag=fail', 'refused'],
  ['/payment/result?flag=cancel', 'canceled'],
  ['/payment?next=https%3A%2F%2Fx%2F%3Fflag%3Dsuccess', undefined],
  ['/payment/result?flag=successful', undefined],
  ['/payment/result?flag=toString', undefined],
])('the service says at %s how a payment ended', (path, outcome) => {
  expect(readPaymentResult(`http://localhost${path}`)?.outcome).toBe(outcome);
  // Another host gives no result, even with a valid `flag`.
  expect(readPaymentResult(`https://gateway.example${path}`)).toBeUndefined();
});

test('a paid booking has its number', () => {
  const result = readPaymentResult(`http://localhost/payment/result?flag=success&&token=${token}`);
  expect(result).toEqual({ outcome: 'paid', readableId: '100001', transaction: 't-1' });
});
