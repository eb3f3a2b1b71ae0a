/*
 * Checks the text that `fromPrice` makes from a service's zone prices and its discount. Each
 * service is built from JSON with the server's field names, so the parsing by `Service.fromJson`
 * is tested along with it.
 */
import { expect, test } from 'vitest';

import { SplashController } from '#/customer/feature/splash/splash-controller';
import { startApp } from '#/test-app';
import { find } from '#/ui/registry';

import { Service } from './service-model';
import { fromPrice } from './service-price';

const discount = (amount: number, minPurchase: number) => [
  { discount: { discount_amount: amount, discount_amount_type: 'percent', min_purchase: minPurchase } },
];

// The last two rows test the limit: a price of 1000 reaches a minimum purchase of 1000 and drops
// to 900, but misses 1001 and stays whole.
test.each([
  ['the lowest of all', [500, 350, 420], undefined, '৳৩৫০ থেকে'],
  ['the lowest that there is', [undefined, 300, 250.5], undefined, '৳২৫০.৫০ থেকে'],
  ['nothing without a price', [], undefined, '৳০ থেকে'],
  ['what a discount leaves', [1000], discount(10, 1000), '৳৯০০ থেকে'],
  ['the full price below the least purchase', [1000], discount(10, 1001), '৳১,০০০ থেকে'],
])('a card says %s', async (_, prices, service_discount, text) => {
  const { backend } = await startApp();
  // With two decimals, 250.5 has to keep its "৫০" while 350 loses its zeros.
  backend.configuration('customer').currency_decimal_point = '2';
  await find(SplashController).getConfigData();
  const zone_wise_variations = prices.map((price) => ({ price }));
  const service = Service.fromJson({ service_discount, variations_app_format: { zone_wise_variations } });
  expect(fromPrice(service)).toBe(text);
});
