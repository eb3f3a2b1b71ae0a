import { expect, test } from 'vitest';

import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { providerApp } from '#/test-app';
import { navigator } from '#/ui/navigator';

import { PvBusinessSubscriptionController } from './pv-business-subscription-controller';

test.each([
  ['a commission', '01711000002', true],
  ['a package', '01711000043', true],
  ['a running trial', '01711000045', true],
  ['a package that has ended', '01711000052', false],
])('with %s a provider may go on: %s', async (_, phone, may) => {
  const { find } = await providerApp({ phone });
  expect(find(PvBusinessSubscriptionController).openTrialEndBottomSheet()).toBe(may);
  expect(navigator.layers).toHaveLength(may ? 1 : 2);
});

test.each([
  [{ packageEndDate: 0, isPaid: 1 }, true],
  [{ packageEndDate: -1, isPaid: 1 }, false],
  [{ packageEndDate: 20, isPaid: 0 }, false],
  [{ packageEndDate: 20, isPaid: 0, trialDuration: 14 }, true],
  [{ packageEndDate: 20 }, true],
])('a package with %o lets the provider go on: %s', async ({ packageEndDate, ...rest }, may) => {
  const { find } = await providerApp({ phone: '01711000043' });
  const { overview } = find(PvUserProfileController);
  const end = new Date(Date.now() + packageEndDate * 86_400_000);
  const day = [end.getFullYear(), end.getMonth() + 1, end.getDate()].join('-');
  const subscribedPackageDetails = { packageEndDate: day, ...rest };
  overview.set({ subscriptionInfo: { status: 'subscription_base', subscribedPackageDetails } });
  expect(find(PvBusinessSubscriptionController).openTrialEndBottomSheet()).toBe(may);
});
