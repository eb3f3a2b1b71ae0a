/*
 * Checks that the helpers for prices, dates and phone numbers read the configuration at each call,
 * and in which order discounts are chosen. The first test formats the same values before and after
 * the backend's settings change, without building the helpers again.
 */
import { expect, test } from 'vitest';

import { SplashController } from '#/customer/feature/splash/splash-controller';
import { startApp } from '#/test-app';
import { find } from '#/ui/registry';

import { DateConverter } from './date-converter';
import { PhoneVerificationHelper } from './phone-verification-helper';
import { PriceConverter } from './price-converter';

test('prices, times and dial codes follow the configuration from the moment it comes', async () => {
  const { backend } = await startApp();
  const afternoon = new Date(2025, 2, 5, 14, 15);
  // A function, so that the second call formats everything anew.
  const shown = () => [
    PriceConverter.convertPrice(1250),
    DateConverter.dateMonthYearTimeTwentyFourFormat(afternoon),
    PhoneVerificationHelper.configuredDialCode(),
  ];
  // In this format 14:15 becomes 02:15 PM on the 12-hour clock.
  expect(shown()).toEqual(['১,২৫০.০০', '5 Mar,2025 02:15 PM', '+880']);

  Object.assign(backend.configuration('customer'), {
    currency_symbol: '£',
    currency_symbol_position: 'right',
    currency_decimal_point: '0',
    time_format: '24',
    country_code: 'GB',
  });
  await find(SplashController).getConfigData();
  expect(shown()).toEqual(['১,২৫০£', '5 Mar,2025 14:15', '+44']);
});

test("a service's own discount comes before its category's", () => {
  const [own, common] = [{ discountAmount: 20 }, { discountAmount: 5 }];
  const category = { categoryDiscount: [{ discount: common }] };
  const found = PriceConverter.discountCalculation;
  // `toBe` compares identity: the discount found is the very object from the rows, not a copy.
  expect(found({ campaignDiscount: [{ discount: own }], category })).toBe(own);
  // An empty list counts as no discount, so the category's is taken.
  expect(found({ serviceDiscount: [], category })).toBe(common);
  expect(found({})).toEqual({});
});
