/*
 * Drives long lists and the sign-in fields in a browser against a backend that the test controls
 * and that logs its requests. The list tests make the app load more by resizing or scrolling, then
 * compare the rows on the page with the offsets in that log, or with element handles taken
 * earlier. The order of steps matters in them: a standing failure is set after the first rows
 * show, and the log is read once loading has come to rest. The last two tests need no account and
 * work on the form behind the role chooser.
 */
import type { Page } from '@playwright/test';

import type { Backend } from '../backend/backend';
import { notify } from '../backend/notify';
import { expect, isAtHome, loginOf, test } from './journey';

const services = '/api/v1/customer/service';

async function openServices({ page, backend }: { page: Page; backend: Backend }) {
  await isAtHome(page, backend);
  await page.goto('/services');
}

/**
 * Keeps the order and the repeats of the log. The offsets come from the query, so they are strings
 * such as '1', not numbers.
 */
const pagesAskedOf = (backend: Backend) =>
  backend.requests.filter(({ path }) => path === services).map(({ query }) => query.get('offset'));

test('a list goes on loading until it is longer than a tall screen, and asks for no page twice', async ({
  page,
  backend,
}) => {
  await page.setViewportSize({ width: 390, height: 3000 });
  await openServices({ page, backend });
  // nth counts from 0, so this waits for the 21st row.
  await expect(page.getByRole('listitem').nth(20)).toBeVisible();
  const asked = pagesAskedOf(backend);
  // A page asked for twice makes the set smaller: ['1', '2', '2'] has length 3 but a set of size
  // 2.
  expect(new Set(asked).size).toBe(asked.length);
});

test('the rest of a list that did not load is asked for again', async ({ page, backend }) => {
  await openServices({ page, backend });
  await expect(page.getByRole('listitem').first()).toBeVisible();
  // Set after the first rows are visible, since otherwise the first page would fail too and there
  // would be no rest to ask for.
  backend.always(services, { fail: true });
  const failed = page.getByText('বাকিটা লোড হয়নি।');
  // Rows that were asked for before the failure may still arrive and move the end of the list
  // further down. So the scroll is repeated, with a short wait in each try.
  await expect(async () => {
    await page.getByRole('listitem').last().scrollIntoViewIfNeeded();
    await expect(failed).toBeVisible({ timeout: 500 });
  }).toPass();
  // Counted while the requests still fail, so a higher count below can come only from the retry.
  const shown = await page.getByRole('listitem').count();
  backend.always(services, null);
  await page.getByRole('button', { name: 'আবার চেষ্টা করুন' }).click();
  await expect(failed).toBeHidden();
  await expect.poll(() => page.getByRole('listitem').count()).toBeGreaterThan(shown);
});

test('a list in a box that only scrolls sideways draws and loads no more than is near', async ({
  page,
  backend,
}) => {
  // An init script runs before the document is parsed, when there may be no head yet, so the style
  // waits for DOMContentLoaded. With overflow-x set to auto, CSS turns a visible overflow-y into
  // auto as well: the box counts as a scroller in both directions, although its height follows its
  // content. A list that measures nearness by this box alone would take every row for near.
  await page.addInitScript(() => {
    addEventListener('DOMContentLoaded', () => {
      document.head.append(
        Object.assign(document.createElement('style'), {
          textContent: ':has(> [role=list]) { overflow-x: auto; flex: none }',
        }),
      );
    });
  });
  await openServices({ page, backend });
  await expect(page.getByRole('listitem').first()).toBeVisible();
  // Waits until the network is quiet, so that a needless third page would be in the log before the
  // comparison.
  await page.waitForLoadState('networkidle');
  expect(pagesAskedOf(backend)).toEqual(['1', '2']);
});

test('what is read stays where it is when something new comes above it, and what was touched stays alive', async ({
  page,
  backend,
  startAs,
}) => {
  // Compares just the end of the number, so a dial code in front of the stored one does no harm.
  const customer = backend.state.accounts
    .all()
    .find(({ phone }) => phone.endsWith(loginOf('customer').phone));
  const tell = (title: string) =>
    notify(backend, customer, 'customer', { type: 'general', title, body: 'খবর' });
  for (let number = 1; number <= 40; number++) tell(`খবর ${number}`);
  await isAtHome(page, backend);
  await startAs('customer', '/notification');
  const list = page.locator('[data-page="/notification"]');
  const rows = page.getByRole('listitem');

  // A handle stays with its DOM node, while the locator nth(1) would later find whichever row is
  // second by then.
  const touched = await rows.nth(1).elementHandle();
  const untouched = await rows.nth(2).elementHandle();
  await rows.nth(1).getByRole('button').click();
  await expect(page.getByRole('dialog')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  // Moves the focus out of the row, so that focus alone can't be what keeps it in the document.
  await page.getByRole('heading', { name: 'নোটিফিকেশন' }).click();
  await expect(async () => {
    // Repeated because a list that is still short stops the scroll before 2500. A handle whose
    // node was removed also counts as not visible.
    await list.evaluate((box) => box.scrollTo(0, 2500));
    expect(await untouched?.isVisible()).toBe(false);
  }).toPass();
  expect(await touched?.evaluate((row) => row.isConnected)).toBe(true);

  const read = await rows.filter({ hasText: 'খবর' }).last().elementHandle();
  const place = await read?.boundingBox();
  // Taken before the new message, so the poll below can't miss the request that it causes.
  const asked = backend.requests.length;
  tell('একদম নতুন');
  await expect.poll(() => backend.requests.length).toBeGreaterThan(asked);
  await page.waitForLoadState('networkidle');
  // The box is measured from the viewport, so it stays equal only if the scroll position makes up
  // for the row added above.
  expect(await read?.boundingBox()).toEqual(place);
  await list.evaluate((box) => box.scrollTo(0, 0));
  await expect(page.getByText('একদম নতুন')).toBeInViewport();
});

test('the dial code comes and goes while an identity is typed, and the caret stays', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('button', { name: 'বায়ার' }).click();
  const field = page.getByLabel('ফোন বা ইমেইল');
  const dialCode = page.getByRole('button', { name: /\+880/ });
  await field.click();
  // The letter makes this no phone number, so the dial code goes. Without it ০১৭ is left, and the
  // code returns.
  await page.keyboard.type('০১৭a');
  await expect(dialCode).toBeHidden();
  await page.keyboard.press('Backspace');
  await expect(dialCode).toBeVisible();
  await page.keyboard.press('Home');
  await page.keyboard.type('৮x');
  await page.keyboard.press('Backspace');
  await page.keyboard.type('9');
  // The field held 017 and the caret went to its start. ৮ gives 8017, x and Backspace hide and
  // show the dial code once more, and 9 lands after the 8. A caret that had jumped to the end
  // would give 80179.
  await expect(field).toHaveValue('89017');
});

test('a country is found and chosen with the keyboard alone', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('button', { name: 'বায়ার' }).click();
  await page.getByRole('button', { name: /\+880/ }).focus();
  await page.keyboard.press('Enter');
  await expect(page.getByRole('searchbox')).toBeFocused();
  await page.keyboard.type('জার্মানি');
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Enter');
  // The focus returns to the button that opened the list, whose name now has the new dial code.
  await expect(page.getByRole('button', { name: /\+49/ })).toBeFocused();
});
