/*
 * Tests the wallet and the loyalty points with the real controllers in an app that talks to a test
 * backend, and the reading of typed amounts. Each test starts its own app first, because the
 * controllers and `find` depend on it. Changes are made through the controllers or in the
 * backend's state, and the results are read from the other side where that matters.
 */
import { expect, test, vi } from 'vitest';

import { LoyaltyPointController } from '#/customer/feature/points/loyalty-point-controller';
import { UserController } from '#/customer/feature/profile/user-controller';
import { SplashController } from '#/customer/feature/splash/splash-controller';
import { readAmount } from '#/shared/money/read-amount';
import { customerApp, loseAnswer } from '#/test-app';
import { find } from '#/ui/registry';

import { WalletController } from './wallet-controller';

test('points become money, and the one balance of the app grows', async () => {
  await customerApp({ as: 'customer' });
  const wallet = new WalletController();
  const points = new LoyaltyPointController();
  await find(UserController).getUserInfo();
  await Promise.all([wallet.getWalletTransactionData(), points.getLoyaltyPointData()]);
  // Read after both loads have ended, so that a later rise can only come from the conversion.
  const before = wallet.balance ?? 0;
  const { loyaltyPoint = 0, minLoyaltyPointToTransfer: least = 0 } = points.content;
  // Checks both edges. With a least of 50 and 200 points held, the counts are 0, 49, 201 and 50,
  // and only the last has no problem.
  expect([0, least - 1, loyaltyPoint + 1, least].map((count) => Boolean(points.problemWith(count)))).toEqual([
    true,
    true,
    true,
    false,
  ]);

  expect(await points.convertLoyaltyPoint(least)).toBe(true);
  // Polls, because nothing here can await the request that renews the balance.
  await vi.waitFor(() => expect(wallet.balance).toBeGreaterThan(before));
  await points.getLoyaltyPointData();
  expect(points.content.loyaltyPoint).toBe(loyaltyPoint - least);

  wallet.filter('loyalty_point_earning');
  await vi.waitFor(() => expect(wallet.transactionList.items).toBeDefined());
  // An empty list fails too, since its set has no member.
  expect(new Set(wallet.transactionList.items?.map(({ trxType }) => trxType))).toEqual(
    new Set(['loyalty_point_earning']),
  );
});

test('points whose conversion nobody heard of are known to be money, and never turned into it twice', async () => {
  const { backend } = await customerApp({ as: 'customer' });
  const account = backend.state.accountBy('01711000001');
  const points = new LoyaltyPointController();
  await points.getLoyaltyPointData();
  const { loyaltyPoint = 0 } = points.content;
  backend.failNext('/api/v1/customer/loyalty-point/wallet-transfer');
  expect(await points.convertLoyaltyPoint(50)).toBe(false);
  loseAnswer('/loyalty-point/wallet-transfer');
  // The server has converted the points but its answer is lost, and the controller still has to
  // report success. Of the three conversions tried after the first failure is set up, only this
  // one takes 50 points.
  expect(await points.convertLoyaltyPoint(50)).toBe(true);

  // The app still shows the old number of points, so the conversion is refused.
  expect([await points.convertLoyaltyPoint(50), account?.loyalty_point]).toEqual([false, loyaltyPoint - 50]);
});

test('a wallet that the business switches off closes', async () => {
  const { backend, addresses } = await customerApp({ as: 'customer', page: ['/home', '/my-wallet'] });
  backend.configuration('customer').wallet_status = 0;
  // The backend's new setting reaches the app only with this load.
  await find(SplashController).getConfigData();
  expect(addresses()).toEqual(['/home']);
});

// Bengali digits, a currency sign and both ways of grouping thousands are read. Doubtful input
// gives undefined instead of a guess: "12,50" could be 12.5 or 1250, and "10.999" has a third
// decimal.
test.each([
  ['৫০০', 500],
  ['৳1,250.50', 1250.5],
  ['১২,৫০,০০০', 1_250_000],
  ['1800,50', undefined],
  ['12,50', undefined],
  ['0,500', undefined],
  ['10.999', undefined],
  ['Infinity', undefined],
  ['abc', undefined],
  ['', undefined],
])('"%s" reads as %s', async (typed, amount) => {
  await customerApp({ as: 'customer' });
  expect(readAmount(typed)).toBe(amount);
});
