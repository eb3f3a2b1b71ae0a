/*
 * Runs the details controller against the test app's backend. The first test opens two pages side
 * by side and checks what each requests and keeps. The second separates a service that can't be
 * had, which gives null without a failure, from a request that fails.
 */
import { expect, test, vi } from 'vitest';

import { customerApp } from '#/test-app';

import { ServiceController } from './service-controller';
import { ServiceDetailsController } from './service-details-controller';

const details = '/api/v1/customer/service/detail/';

test('each page of a service keeps its own, and only what a search has found is asked for as such', async () => {
  const { find, last } = await customerApp({ as: 'customer' });
  const { recentlyViewedServiceList: viewed } = find(ServiceController);
  const [one, other] = [new ServiceDetailsController(), new ServiceDetailsController()];
  await one.getServiceDetails('deep-cleaning', 'search_page');
  expect(last('/deep-cleaning')?.query.get('attribute')).toBe('service');
  await other.getServiceDetails('kitchen-cleaning', 'others');
  // "others" isn't "search_page", so the address goes out without the `attribute` parameter.
  expect(last('/kitchen-cleaning')?.query.size).toBe(0);
  await one.getServiceReview(one.service.value ?? {});
  // The reviews call starts the reload of the viewed services without awaiting it, so the list may
  // arrive later than the reviews.
  await vi.waitFor(() => expect(viewed.items).toBeDefined());
  expect(one.service.value?.slug).toBe('deep-cleaning');
  expect(one.reviews.rating?.ratingCount).toBe(one.reviews.total);
  expect(other.reviews.items).toBeUndefined();
  // The latest view comes first: kitchen-cleaning was requested after deep-cleaning.
  expect(viewed.items?.slice(0, 2).map(({ slug }) => slug)).toEqual(['kitchen-cleaning', 'deep-cleaning']);
});

test('a service that is gone is no failure, and a failure is no service that is gone', async () => {
  const { backend } = await customerApp();
  const page = new ServiceDetailsController();
  await page.getServiceDetails('no-such-service');
  expect(page.service).toMatchObject({ value: null, failed: false });
  const cleaning = backend.state.services.first(({ slug }) => slug === 'deep-cleaning');
  // Leaves each variant with a price for the zone "elsewhere" alone.
  const variants = cleaning?.variants.map((variant) => ({ ...variant, prices: { elsewhere: 100 } })) ?? [];
  Object.assign(cleaning ?? {}, { variants });
  await page.getServiceDetails('deep-cleaning');
  expect(page.service, 'sold in another zone only').toMatchObject({ value: null, failed: false });
  backend.always(`${details}deep-cleaning`, { fail: true });
  // A fresh controller starts without a value, so undefined below can't be mixed up with the null
  // loaded before.
  const next = new ServiceDetailsController();
  await next.getServiceDetails('deep-cleaning');
  expect(next.service).toMatchObject({ value: undefined, failed: true });
});
