import type { Page } from '@playwright/test';

import type { Backend } from '../backend/backend';
import { expect, isAtHome, test } from './journey';

const services = '/api/v1/customer/service';

async function openServices({ page, backend }: { page: Page; backend: Backend }) {
  await isAtHome(page, backend);
  await page.goto('/services');
}

const pagesAskedOf = (backend: Backend) =>
  backend.requests.filter(({ path }) => path === services).map(({ query }) => query.get('offset'));

test('a list goes on loading until it is longer than a tall screen, and asks for no page twice', async ({
  page,
  backend,
}) => {
  await page.setViewportSize({ width: 390, height: 3000 });
  await openServices({ page, backend });
  await expect(page.getByRole('listitem').nth(20)).toBeVisible();
  const asked = pagesAskedOf(backend);
  expect(new Set(asked).size).toBe(asked.length);
});

test('the rest of a list that did not load is asked for again', async ({ page, backend }) => {
  await openServices({ page, backend });
  await expect(page.getByRole('listitem').first()).toBeVisible();
  backend.always(services, { fail: true });
  const failed = page.getByText('বাকিটা লোড হয়নি।');
  await expect(async () => {
    await page.getByRole('listitem').last().scrollIntoViewIfNeeded();
    await expect(failed).toBeVisible({ timeout: 500 });
  }).toPass();
  const shown = await page.getByRole('listitem').count();
  backend.always(services, null);
  await page.getByRole('button', { name: 'আবার চেষ্টা করুন' }).click();
  await expect(failed).toBeHidden();
  await expect.poll(() => page.getByRole('listitem').count()).toBeGreaterThan(shown);
});

test('the dial code comes and goes while an identity is typed, and the caret stays', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('button', { name: 'বায়ার' }).click();
  const field = page.getByLabel('ফোন বা ইমেইল');
  const dialCode = page.getByRole('button', { name: /\+880/ });
  await field.click();
  await page.keyboard.type('০১৭a');
  await expect(dialCode).toBeHidden();
  await page.keyboard.press('Backspace');
  await expect(dialCode).toBeVisible();
  await page.keyboard.press('Home');
  await page.keyboard.type('৮x');
  await page.keyboard.press('Backspace');
  await page.keyboard.type('9');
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
  await expect(page.getByRole('button', { name: /\+49/ })).toBeFocused();
});
