/*
 * Runs the provider's app against a test backend and checks that the catalogue, the list of
 * offered sub-categories and the dashboard keep agreeing about one sub-category. Each test starts
 * from `catalogueApp`, which loads these lists and picks the first offered row as the `place` to
 * work on. `shown` reads the controllers at the moment of the call, while `total` keeps the number
 * from before the change. Where a change succeeds, the tests poll with `vi.waitFor`, because the
 * lists refresh in the background after the change has resolved.
 */
import { expect, test, vi } from 'vitest';

import { PvDashboardController } from '#/provider/feature/dashboard/pv-dashboard-controller';
import { providerApp, sendTwice, told } from '#/test-app';
import { t } from '#/ui/texts';

import { PvServiceCategoryController } from './pv-service-category-controller';
import { PvSubcategorySubscriptionController } from './pv-subcategory-subscription-controller';
import { ServicesOfSubCategory } from './services-of-sub-category';

/**
 * One path both starts and ceases an offer, so the number of calls to it tells how often the state
 * was turned over.
 */
const update = '/api/v1/provider/service/update-subscription';

/** Starts the provider's app, and loads all lists that show the offered services. */
async function catalogueApp() {
  const app = await providerApp();
  const { find, backend } = app;
  const catalogue = find(PvServiceCategoryController);
  const offered = find(PvSubcategorySubscriptionController);
  const dashboard = find(PvDashboardController);
  await Promise.all([
    catalogue.getCategoryList(),
    offered.getMySubscriptionData(),
    dashboard.getDashboardData(),
  ]);
  const row = offered.all.items?.[0];
  const place = { subCategoryId: row?.subCategoryId ?? '', categoryId: row?.categoryId ?? '' };
  // Has to wait for the loads above: the category's id comes from the first offered row.
  await catalogue.getSubCategoryList(place.categoryId);
  const { items = [], total } = offered.all;
  // A function, so that each call reads the current state. A list that isn't loaded gives
  // `undefined`, which matches neither `true` nor `false` in the tests.
  const shown = () => ({
    catalogue: catalogue
      .subCategoryList(place.categoryId)
      .items?.some(({ id, isSubscribed }) => id === place.subCategoryId && isSubscribed),
    offered: offered.all.items?.some(({ subCategoryId }) => subCategoryId === place.subCategoryId),
    dashboard: dashboard.dashboard.value?.subscriptions?.some(
      ({ subCategoryId }) => subCategoryId === place.subCategoryId,
    ),
    total: offered.all.total,
    figure: dashboard.topCards?.totalSubscribedServices,
  });
  const flips = () => backend.requests.filter(({ path }) => path === update).length;
  return { ...app, catalogue, offered, place, items, total, shown, flips };
}

test('what the provider ceases or begins to offer shows so on every list', async () => {
  const { catalogue, place, total, shown } = await catalogueApp();
  const before = { catalogue: true, offered: true, dashboard: true, total, figure: total };
  expect(shown()).toEqual(before);
  expect(await catalogue.changeSubscriptionStatus(place, false)).toBe(true);
  // Both numbers drop by one: with 5 offered at the start, the list's total and the dashboard's
  // figure must each become 4.
  const after = { catalogue: false, offered: false, dashboard: false, total: total - 1, figure: total - 1 };
  await vi.waitFor(() => expect(shown()).toEqual(after), 5000);
  expect(await catalogue.changeSubscriptionStatus(place, true)).toBe(true);
  await vi.waitFor(
    () => expect(shown()).toMatchObject({ catalogue: true, offered: true, total, figure: total }),
    5000,
  );
});

test('the server only turns it over, so what another device has done already is not undone', async () => {
  const { backend, catalogue, place, total, shown, flips } = await catalogueApp();
  const row = backend.state.subscribed.first((one) => one.sub_category_id === place.subCategoryId);
  // Changes the record behind the app's back: the lists loaded earlier still show the sub-category
  // as offered.
  if (row) row.is_subscribed = 0;
  expect(await catalogue.changeSubscriptionStatus(place, false)).toBe(true);
  // `changeSubscriptionStatus` loads the current state first, finds it as wanted and sends
  // nothing. A request here would have switched the offer on again. The lists still catch up,
  // because the news is told in this case too.
  expect(flips()).toBe(0);
  await vi.waitFor(() =>
    expect(shown()).toMatchObject({ catalogue: false, offered: false, figure: total - 1 }),
  );
});

test('what the browser has sent twice is as it was before, and the provider reads that', async () => {
  const { catalogue, place, total, shown } = await catalogueApp();
  sendTwice();
  // Two switches cancel each other out, so the check after the request still finds the
  // sub-category offered, and the result is `false`.
  expect(await catalogue.changeSubscriptionStatus(place, false)).toBe(false);
  expect(told()).toBe(t('change_not_arrived'));
  expect(shown()).toMatchObject({ catalogue: true, offered: true, total });
});

test('a refusal changes no list', async () => {
  const { backend, catalogue, place, total, shown } = await catalogueApp();
  backend.refuseNext(update, { status: 403 });
  expect(await catalogue.changeSubscriptionStatus(place, false)).toBe(false);
  expect(shown()).toMatchObject({ catalogue: true, offered: true, total });
});

test('the count of all stays while one category shows', async () => {
  const { offered, place, total } = await catalogueApp();
  await offered.getMySubscriptionData(place.categoryId);
  expect(offered.subscriptionList.items?.every((row) => row.categoryId === place.categoryId)).toBe(true);
  // Needs test data with offered sub-categories in more than one category; otherwise both totals
  // would be equal.
  expect(offered.subscriptionList.total).toBeLessThan(total);
  expect(offered.all.total).toBe(total);
});

test('a search shows what it found, until it is cleared', async () => {
  const { place, last } = await catalogueApp();
  const services = new ServicesOfSubCategory(place);
  await services.load();
  const [first, ...others] = services.shown.value ?? [];
  // With a single service, the search below couldn't show that it narrows the list.
  expect(others).not.toHaveLength(0);
  // The spaces check that the text is trimmed before it is sent as the query.
  services.typed = ` ${first?.name} `;
  await services.search();
  expect(last('/sub-category-wise')?.query.get('search')).toBe(first?.name);
  expect(services.shown.value?.map(({ id }) => id)).toEqual([first?.id]);
  services.clearSearch();
  // Clearing needs no new request: `shown` goes back to the full list, which is still loaded.
  expect(services.shown.value).toHaveLength(others.length + 1);
});
