/*
 * Checks who may go on with their plan, and what happens after a payment page or when the plan
 * changes elsewhere. Each test starts the provider's app with a test backend. Some then change the
 * end of the package on that backend alone, so that the app still holds the old `term`. The
 * results are read from the open layers, the shown message and the last request.
 */
import { expect, test, vi } from 'vitest';

import { afterPayment } from '#/provider/feature/dues/after-payment';
import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { providerApp } from '#/test-app';
import { toastPlace } from '#/ui/messages';
import { navigator } from '#/ui/navigator';

import { changeBusinessPlan } from './change-business-plan';
import { PvBusinessSubscriptionController } from './pv-business-subscription-controller';

test.each([
  ['a commission', '01711000002', true],
  ['a package', '01711000043', true],
  ['a running trial', '01711000045', true],
  ['a package that has ended', '01711000052', false],
])('with %s a provider may go on: %s', async (_, phone, may) => {
  const { find } = await providerApp({ phone });
  expect(find(PvBusinessSubscriptionController).openTrialEndBottomSheet()).toBe(may);
  // The page itself is one layer; a provider who may not go on gets a sheet as the second.
  expect(navigator.layers).toHaveLength(may ? 1 : 2);
});

// `packageEndDate` is given in days from now. The row with 0 shows that a package still counts on
// the day it ends, and the last row stands for a provider without any package.
test.each([
  [{ packageEndDate: 0, isPaid: 1 }, true],
  [{ packageEndDate: -1, isPaid: 1 }, false],
  [{ packageEndDate: 20, isPaid: 0 }, false],
  [{ packageEndDate: 20, isPaid: 0, trialDuration: 14 }, true],
  [{ packageEndDate: 20 }, true],
  [undefined, false],
])('a package with %o lets the provider go on: %s', async (facts, may) => {
  const { find } = await providerApp({ phone: '01711000043' });
  const packageEndDate = new Date(Date.now() + (facts?.packageEndDate ?? 0) * 86_400_000).toISOString();
  // Keeps `undefined` as it is, since spreading it would make a package with only an end date.
  const subscribedPackageDetails = facts && { ...facts, packageEndDate };
  const { overview } = find(PvUserProfileController);
  overview.set({ subscriptionInfo: { status: 'subscription_base', subscribedPackageDetails } });
  expect(find(PvBusinessSubscriptionController).openTrialEndBottomSheet()).toBe(may);
});

test.each([
  ['has not gone', true],
  ['has gone all the same', false],
])('whoever leaves the payment page early is asked again only when the money %s', async (_, asks) => {
  const { backend, find } = await providerApp({ phone: '01711000043', page: '/business-plan' });
  const { term } = find(PvBusinessSubscriptionController);
  const [bought] = backend.state.packageSubscriptions.all();
  // Moves the end by 1e10 milliseconds, about 116 days, as a payment that did arrive would. The
  // app's `term` was read before and is now out of date.
  if (bought && !asks) bought.package_end_date = new Date(Date.now() + 1e10).toISOString();
  const note = { role: 'provider', purpose: 'business_plan', about: { term } } as const;
  // Not awaited yet: in the first case it stays pending until the question is answered, so
  // awaiting it here would block the test.
  const isOver = afterPayment({ outcome: 'closed' }, note);
  if (asks) {
    await vi.waitFor(() => expect(navigator.layers).toHaveLength(2), 5000);
    navigator.pressBack();
  }
  // In the second case nobody presses back, so the test would time out here if a question did
  // appear.
  await isOver;
});

test('an address that says "paid" is no payment', async () => {
  const { find } = await providerApp({ phone: '01711000043', page: '/business-plan' });
  const { term } = find(PvBusinessSubscriptionController);
  await afterPayment({ outcome: 'paid' }, undefined);
  // The note is complete, but the package on the backend hasn't changed, so there is no message of
  // success.
  await afterPayment({ outcome: 'paid' }, { role: 'provider', purpose: 'business_plan', about: { term } });
  expect(toastPlace.shown).toBeUndefined();
});

test('a payment that is refused since another phone has paid has not failed', async () => {
  const { backend, find } = await providerApp({ phone: '01711000043', page: '/business-plan' });
  const { term } = find(PvBusinessSubscriptionController);
  const note = { role: 'provider', purpose: 'business_plan', about: { term } } as const;
  for (const bought of backend.state.packageSubscriptions.all())
    bought.package_end_date = new Date(Date.now() + 1e10).toISOString();
  await afterPayment({ outcome: 'refused' }, note);
  expect(toastPlace.shown).toBeUndefined();
  // Reads the term again after the first call. Now nothing has changed since the note, so the same
  // refusal counts as a failure and shows a message.
  const now = { ...note, about: { term: find(PvBusinessSubscriptionController).term } };
  await afterPayment({ outcome: 'refused' }, now);
  expect(toastPlace.shown).toBeDefined();
});

test('what was chosen before the plan changed elsewhere is not ordered, however often it is tapped', async () => {
  const { backend, find, last } = await providerApp({ phone: '01711000043', page: '/business-plan' });
  const { term } = find(PvBusinessSubscriptionController);
  for (const bought of backend.state.packageSubscriptions.all())
    bought.package_end_date = new Date(Date.now() + 1e10).toISOString();
  expect(await changeBusinessPlan({ action: 'commission' }, term)).toBe(false);
  // The first call has already loaded the changed plan. The second must still be refused, because
  // it brings the term that the user saw and not the one the app holds now.
  expect(await changeBusinessPlan({ action: 'commission' }, term)).toBe(false);
  expect(last('/subscription/package')).toBeUndefined();
});
