/*
 * Checks that the shared helpers for prices, times, dial codes and discounts follow the loaded
 * configuration and the role app that runs. The tests call the helpers directly, then change the
 * configuration or the side and call them again.
 */
import { expect, test } from 'vitest';

import { SplashController } from '#/customer/feature/splash/splash-controller';
import { providerSide } from '#/provider/side';
import { PriceConverter } from '#/shared/money/price-converter';
import { usualDialCode } from '#/shared/phone/dial-code';
import { enterSide } from '#/shared/side/side';
import { showDayAndTime } from '#/shared/time/show';
import { asRead, startApp } from '#/test-app';
import { find } from '#/ui/registry';

test('prices, times and dial codes follow the configuration from the moment it comes', async () => {
  const { backend } = await startApp();
  const afternoon = new Date(2025, 2, 5, 14, 15);
  // A function, so that each call formats the same values anew with the settings of that moment.
  const shown = () => [PriceConverter.convertPrice(1250), asRead(showDayAndTime(afternoon)), usualDialCode()];
  expect(shown()).toEqual(['৳১,২৫০', '5 Mar, 2025, 02:15 PM', '+880']);

  // Changes only what the backend will send; the app sees it after `getConfigData`.
  Object.assign(backend.configuration('customer'), {
    currency_symbol: '£',
    currency_symbol_position: 'right',
    currency_decimal_point: '0',
    time_format: '24',
    country_code: 'GB',
  });
  await find(SplashController).getConfigData();
  expect(shown()).toEqual(['১,২৫০£', '5 Mar, 2025, 14:15', '+44']);

  // Without a symbol, prices fall back to '৳', and two decimals add '.০০'.
  const unnamed = { currency_symbol: null, currency_symbol_position: 'left', currency_decimal_point: '2' };
  Object.assign(backend.configuration('customer'), unnamed);
  await find(SplashController).getConfigData();
  expect([shown()[0], PriceConverter.exactly(1250)]).toEqual(['৳১,২৫০.০০', '৳১,২৫০.০০']);
});

test('a missing date gives an empty text', () => {
  expect(showDayAndTime(undefined)).toBe('');
});

test("a service's own discount comes before its category's, which only customers see", async () => {
  await startApp();
  // Two separate objects, because `toBe` compares identity and so shows which discount was chosen.
  const [own, common] = [{ discountAmount: 20 }, { discountAmount: 5 }];
  const category = { categoryDiscount: [{ discount: common }] };
  const found = PriceConverter.discountCalculation;
  expect(found({ campaignDiscount: [{ discount: own }], category })).toBe(own);
  expect(found({ serviceDiscount: [], category })).toBe(common);
  expect(found({})).toEqual({});
  // The argument that gave `common` a moment ago now gives an empty discount, as only the side has
  // changed.
  enterSide(providerSide);
  expect(found({ serviceDiscount: [], category })).toEqual({});
});
