/*
 * Checks that very long words don't make pages scroll sideways. Answers of the API are changed on
 * their way to the browser, so the sample data on the server stays as it is. The route must
 * therefore be in place before the first page opens.
 */
import { expect, isAtHome, test } from './journey';

const word = 'ক'.repeat(2000);
/**
 * The end of the key decides: provider_name fits, but name_id doesn't.
 */
const isWritten = /(name|title|description|note|comment|reason|benefits?)$/;

/** Replaces all texts that people can write by one very long word. */
const lengthen = (value: unknown, key = ''): unknown => {
  // Items of a list take over the key of the list, so the texts in a list called benefits become
  // long too. Empty texts stay empty.
  if (Array.isArray(value)) return value.map((one) => lengthen(one, key));
  if (typeof value === 'string') return value && isWritten.test(key) ? word : value;
  if (!value || typeof value !== 'object') return value;
  return Object.fromEntries(Object.entries(value).map(([name, inner]) => [name, lengthen(inner, name)]));
};

const pages = {
  customer: [
    'home',
    'service/deep-cleaning',
    'checkout',
    'my-offers',
    'subscriptions',
    'booking-list',
    'profile-edit',
  ],
  provider: [
    'provider-app',
    'provider-app/crm-customers',
    'provider-app/crm-catalogue',
    'provider-app/reviews',
  ],
} as const;

for (const role of ['customer', 'provider'] as const) {
  test(`no word makes a page of the ${role}'s app wider than the screen`, async ({
    page,
    backend,
    startAs,
  }) => {
    await isAtHome(page, backend);
    backend.fillCart('customer', 'deep-cleaning');
    await page.route(/\/api\/v1\/(?!.*(config|auth)\/)/, async (route) => {
      const response = await route.fetch();
      await route.fulfill({ response, json: lengthen(await response.json()) });
    });
    for (const address of pages[role]) {
      await startAs(role, `/${address}`);
      const shown = page.locator('[data-page]:not([inert])');
      // Without this wait, a page that is still loading would pass the comparison of widths.
      await expect(shown.getByText(word.slice(0, 100)).first()).toBeVisible();
      const [width, room] = await shown.evaluate((box) => [box.scrollWidth, box.clientWidth]);
      expect(width, address).toBe(room);
    }
  });
}
