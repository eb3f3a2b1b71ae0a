/*
 * Checks which request `shownServices` makes for each kind of `fromPage`, and that a campaign's
 * services stay out of the lists shared through ServiceController.
 */
import { expect, test } from 'vitest';

import { customerApp } from '#/test-app';

import { ServiceController } from './service-controller';
import { shownServices } from './shown-services';

// The first two names are keys of the lookup table. "home-cleaning" is not, so it is taken as a
// sub-category's slug, and undefined falls back to "all_service".
test.each([
  ['trending_services', '/api/v1/customer/service/trending'],
  ['fromRecommendedScreen', '/api/v1/customer/service/recommended'],
  ['home-cleaning', '/api/v1/customer/service/sub-category/home-cleaning'],
  [undefined, '/api/v1/customer/service'],
])('the page of %s asks for those services', async (fromPage, path) => {
  const { backend } = await customerApp();
  const shown = shownServices(fromPage);
  await shown.load();
  expect(shown.list.items?.length).toBeGreaterThan(0);
  expect(backend.requests.at(-1)?.path).toBe(path);
});

test('a campaign shows its services, and home keeps its own lists', async () => {
  const { backend, find } = await customerApp();
  const { id } = backend.state.campaigns.all()[0] ?? {};
  const campaign = shownServices('fromCampaign', id);
  await campaign.load();
  expect(campaign.list).toMatchObject({ hasMore: false, failed: false });
  expect(campaign.list.items?.length).toBe(campaign.list.total);
  // The campaign fills a PagedList of its own, so the shared list has still not been loaded.
  expect(find(ServiceController).allServiceList.items).toBeUndefined();

  // An answer with the code "default_204" must empty the list that was filled above.
  backend.refuseNext('/api/v1/customer/campaign/data/items', { status: 200, code: 'default_204' });
  await campaign.load();
  expect(campaign.list.items).toEqual([]);
});
