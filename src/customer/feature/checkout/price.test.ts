/*
 * Checks the price calculations with small numbers that can be added up by hand. The tables cover
 * what counts per day and what counts once, where the server's total takes precedence, and how the
 * wallet shares a payment. One further test compares all parts of a price, since a correct total
 * could hide two wrong parts.
 */
import { expect, test } from 'vitest';

import { priceOf, priceOfOffer, sharesOf } from './price';

/**
 * Only the cost is multiplied by the quantity; tax and discount are for the whole line. One day
 * therefore costs 300 + 15 − 10 = 305.
 */
const line = { serviceCost: 100, quantity: 3, taxAmount: 15, discountAmount: 10 };
/**
 * Takes 5 more off for each day that the coupon covers. Without `remainingUses`, it covers all
 * booked days.
 */
const coupon = { ...line, couponDiscount: 5, couponCode: 'EID' };
const plan = (proBenefitType: string, proDiscountAmount = 4) => ({ proBenefitType, proDiscountAmount });

// Columns: name, cart lines, other cart fields, days and fee, expected total. For "everything at
// once", that is 1500 + 75 tax + 20 fee − 50 discount − 10 coupon − 30 referral − 20 plan = 1485.
test.each([
  ['one day', [line], {}, {}, 305],
  ['a fee and a referral', [line], { referralAmount: 30 }, { fee: 20 }, 295],
  ['no day chosen yet', [line], {}, { days: 0 }, 305],
  ['five days, fee and referral once', [line], { referralAmount: 30 }, { days: 5, fee: 20 }, 1515],
  ['a coupon for every day', [coupon], {}, { days: 5 }, 1500],
  ['a coupon for two more days', [{ ...coupon, remainingUses: 2 }], {}, { days: 5 }, 1515],
  [
    'everything at once',
    [{ ...coupon, remainingUses: 2 }],
    { referralAmount: 30, ...plan('discount') },
    { days: 5, fee: 20 },
    1485,
  ],
  ['a plan that pays the fee once', [line], plan('service_fee'), { days: 5, fee: 20 }, 1541],
  ['a plan whose coupon is counted already', [coupon], plan('coupon', 5), {}, 300],
  ['an offer that costs less than nothing', [line], { referralAmount: 500 }, {}, 0],
  ['three lines of 0.1', [0.1, 0.1, 0.1].map((serviceCost) => ({ serviceCost, quantity: 1 })), {}, {}, 0.3],
  ['a server that counts differently', [line], { totalCost: 304.99 }, {}, 304.99],
  ['several days, which it has not counted', [line], { totalCost: 304.99 }, { days: 2 }, 610],
  ['nothing in the cart', [], {}, {}, 0],
])('%s', (_, data, more, order, total) => {
  // `toBe` allows no rounding error: adding 0.1 three times as fractions would give slightly more
  // than 0.3, so the sum has to be made in hundredths.
  expect(priceOf({ cart: { cart: { data }, ...more }, ...order }).total).toBe(total);
});

test('the parts of a price explain its total', () => {
  const cart = { cart: { data: [{ ...coupon, remainingUses: 2 }] }, referralAmount: 30, ...plan('discount') };
  expect(priceOf({ cart, days: 5, fee: 20 })).toEqual({
    subTotal: 1500,
    discount: 50,
    campaignDiscount: 0,
    couponDiscount: 10,
    referralDiscount: 30,
    tax: 75,
    fee: 20,
    proDiscount: 20,
    proBenefit: 'discount',
    total: 1485,
  });
});

// Tax is taken from the price alone, before fee and referral: 5% of 1000 is 50, and 1000 + 50 + 20
// − 50 = 1020. In the last row, 2.175 is rounded to 2.18 before it is added.
test.each([
  [{ price: 1000, taxRate: 5, fee: 20, referral: 50 }, 50, 1020],
  [{ price: 1000 }, 0, 1000],
  [{ price: 14.5, taxRate: 15 }, 2.18, 16.68],
])('the offer %j has %d tax', (offer, tax, total) => {
  expect(priceOfOffer(offer)).toMatchObject({ tax, total });
});

// The wallet pays at most the total, so a balance of 150 covers 100 and leaves nothing due, which
// doesn't count as partial.
test.each([
  [100, 30, true, { walletPart: 30, due: 70, isPartial: true }],
  [100, 30, false, { walletPart: 0, due: 100, isPartial: false }],
  [100, 150, true, { walletPart: 100, due: 0, isPartial: false }],
  [100, 0, true, { walletPart: 0, due: 100, isPartial: false }],
])('%d to pay with %d in the wallet, used: %s', (total, balance, used, shares) => {
  expect(sharesOf(total, balance, used)).toEqual(shares);
});
