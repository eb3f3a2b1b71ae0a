/*
 * Checks how discounts are calculated and chosen, and how prices become text in the looks of
 * customers and providers, which differ in how they shorten long prices.
 */
import { expect, test } from 'vitest';

import { discountOn, firstDiscount } from './discount';
import { priceTexts } from './price-texts';

// The limit applies to percentages alone: 10% of 500 is 50, cut to 30 by a limit of 30, while a
// fixed amount of 80 ignores it. Results stay between 0 and the price, and without a type nothing
// is taken off.
test.each([
  [{ discountAmount: 10, discountAmountType: 'percent' }, 50],
  [{ discountAmount: 10, discountAmountType: 'percent', maxDiscountAmount: 30 }, 30],
  [{ discountAmount: 10, discountAmountType: 'percent', maxDiscountAmount: 0 }, 50],
  [{ discountAmount: 150, discountAmountType: 'percent' }, 500],
  [{ discountAmount: 80, discountAmountType: 'amount', maxDiscountAmount: 30 }, 80],
  [{ discountAmount: 900, discountAmountType: 'amount' }, 500],
  [{ discountAmount: -5, discountAmountType: 'amount' }, 0],
  [{ discountAmount: 10 }, 0],
  [undefined, 0],
])('%j takes %d off a price of 500', (discount, off) => {
  expect(discountOn(500, discount)).toBe(off);
});

test('the first list with discounts decides', () => {
  // `toBe` compares identity, so the result must be the very object in the first row of the first
  // list that isn't empty.
  const [ten, five] = [{ discountAmount: 10 }, { discountAmount: 5 }];
  expect(firstDiscount(undefined, [], [{ discount: five }, { discount: ten }], [{ discount: ten }])).toBe(
    five,
  );
  expect(firstDiscount(undefined, [])).toEqual({});
});

const taka = { currencySymbol: '৳', currencySymbolPosition: 'left', currencyDecimalPoint: 2 };
const customer = (currency: object) =>
  priceTexts(
    () => currency,
    () => ({ gap: '', short: 'cut' }),
  );
const provider = (currency: object) =>
  priceTexts(
    () => currency,
    () => ({ gap: ' ', short: 'units' }),
  );

// Texts of up to 15 characters stay whole. "৳1,234,567,890.00" has 17, so its first 12, four dots
// and the last one remain.
test.each([
  [1234567.5, {}, '৳1,234,567.50'],
  [undefined, {}, '৳0.00'],
  [1.005, {}, '৳1.01'],
  [0.1 + 0.2 - 0.3000001, {}, '৳0.00'],
  [-1250, {}, '৳-1,250.00'],
  [1250, { decimalPointCount: 0 }, '৳1,250'],
  [1, { decimalPointCount: 7 }, '৳1.0000'],
  [1234567890, {}, '৳1,234,567,8....0'],
  [1234567890, { isShowLongPrice: true }, '৳1,234,567,890.00'],
  [100, { discount: { discountAmount: 10, discountAmountType: 'percent' } }, '৳90.00'],
])('a customer sees %s as a price', (price, options, text) => {
  expect(customer(taka).convertPrice(price, options)).toBe(text);
});

// Thousands begin at 10,000: 9999 stays whole, and 12345 / 1000 is rounded to 12.35.
test.each([
  [9999, '9,999.00 Tk'],
  [12345, '12.35k Tk'],
  [-3_000_000, '-3.00M Tk'],
  [2.5e9, '2.50B Tk'],
  [1.5e15, '1,500.00T Tk'],
])('a provider sees %d in short', (price, text) => {
  const currency = { ...taka, currencySymbol: 'Tk', currencySymbolPosition: 'right' };
  expect(provider(currency).convertPrice(price)).toBe(text);
});

// Without settings, there are two decimals and no symbol.
test('prices show before there is a configuration', () => {
  expect(customer({}).convertPrice(5)).toBe('5.00');
});
