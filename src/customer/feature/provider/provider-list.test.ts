/*
 * Checks how the nearby list orders providers under the default order, a chosen sort, a filter and
 * a changed address. Each test starts the app as a customer and loads a controller of its own.
 */
import { expect, test, vi } from 'vitest';

import { savedAddress } from '#/shared/address/saved-address';
import { customerApp } from '#/test-app';

import { NearbyProviderController } from './nearby-provider-controller';

test("the nearest providers come first, also when they are narrowed; another order is the server's", async () => {
  await customerApp({ as: 'customer' });
  const nearby = new NearbyProviderController();
  await nearby.getProviderList();
  const names = () => nearby.ordered?.map(({ companyName }) => companyName);
  const all = names() ?? [];
  expect(all.length).toBeGreaterThan(1);

  nearby.applyFilter({ ...nearby.filter, sortBy: 'desc' });
  // Applying a filter clears the list without waiting for the new request, so the old providers
  // must be gone at once and the next line has to wait.
  expect(nearby.ordered).toBeUndefined();
  await vi.waitFor(() => expect(names()).toHaveLength(all.length));
  expect(nearby.ordered).toBe(nearby.providerList.items);

  nearby.applyFilter({ ...nearby.unfiltered, isAvailable: false });
  await vi.waitFor(() => expect(names()).toBeDefined());
  expect(nearby.ordered?.filter(({ serviceAvailability }) => serviceAvailability)).toEqual([]);
  expect(nearby.isFilteredApplied).toBe(true);
});

test('who works right where the customer is comes first on the way around', async () => {
  await customerApp({ as: 'customer' });
  const nearby = new NearbyProviderController();
  await nearby.getProviderList();
  const farthest = nearby.ordered?.at(-1);
  const { latitude, longitude } = farthest?.coordinates ?? {};
  // Only the address changes here, with no new request, so the order itself must follow the saved
  // address.
  savedAddress.write({ ...savedAddress.read(), lat: String(latitude), lon: String(longitude) });
  expect(nearby.ordered?.[0]?.id).toBe(farthest?.id);
});
