/*
 * Checks the layout for a wide window: search field, side menu, navigation beside a form,
 * printing, and use by mouse or keyboard. Before each journey the window gets its size and an
 * address is stored, so pages open without asking for a place. The journeys then enter through
 * startAs with a role and a path. One of them shrinks the window to a phone's size to compare both
 * layouts.
 */
import { expect, test } from './journey';

const wide = { width: 1300, height: 800 };

test.beforeEach(async ({ page, backend }) => {
  await page.setViewportSize(wide);
  const [zone] = backend.state.zones.all();
  const address = { lat: '23.7808', lon: '90.4168', address: 'গুলশান ১ চত্বর, ঢাকা', zone_id: zone?.id };
  // Stores the address before the app's scripts run. There is no guard, so each load in the page
  // writes it again, even if the app has changed it.
  await page.addInitScript((saved) => {
    localStorage.setItem('corben_user_address', JSON.stringify(saved));
  }, JSON.stringify(address));
});

test('a service is searched for from any page, with the keyboard alone', async ({ page, startAs }) => {
  await startAs('customer', '/support');
  const field = page.getByRole('combobox', { name: 'কাছের সার্ভিস খুঁজুন' });
  await field.fill('বাথরুম');
  await expect(page.getByRole('option')).not.toHaveCount(0);
  // Escape closes the suggestions but must leave the typed text alone, as the search below still
  // needs it.
  await page.keyboard.press('Escape');
  await expect(page.getByRole('option')).toHaveCount(0);
  await expect(field).toHaveValue('বাথরুম');

  // With the suggestions closed, Enter searches for the text itself and doesn't pick an option.
  await page.keyboard.press('Enter');
  await expect(page).toHaveURL(/\/search/);
  await expect(page.getByRole('link', { name: 'বাথরুম ডিপ ক্লিনিং' })).toBeVisible();
  await expect(field).toHaveValue('বাথরুম');
  await page.goBack();
  await expect(page).toHaveURL(/\/support/);
  // The field follows the page: the search page shows its text, and the support page before it
  // shows none.
  await expect(field).toHaveValue('');
});

test('the side menu closes with Escape and on its way to a page, and signs out', async ({
  page,
  startAs,
}) => {
  await startAs('customer', '/support');
  const button = page.getByRole('button', { name: 'মেনু' });
  const menu = page.getByRole('dialog', { name: 'মেনু' });
  await button.click();
  await expect(menu).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(menu).toBeHidden();
  // The focus has to return to the button that opened the menu, or a keyboard user would lose the
  // place in the page.
  await expect(button).toBeFocused();

  await button.click();
  await menu.getByRole('link', { name: 'সেটিংস' }).click();
  await expect(page).toHaveURL(/\/settingScreen/);
  await page.goBack();
  await expect(page).toHaveURL(/\/support/);
  // The step back leads to the page and must not bring the menu back with it.
  await expect(menu).toBeHidden();

  await button.click();
  await menu.getByRole('button', { name: 'সাইন আউট' }).click();
  // The closing menu still has a button with this name.
  await expect(menu).toHaveCount(0);
  await page.getByRole('button', { name: 'সাইন আউট' }).click();
  await expect(page.getByText('সাইন আউট হয়েছে')).toBeVisible();
  await expect(menu).toBeHidden();
  await expect(page.getByRole('link', { name: 'সাইন ইন' })).toBeVisible();
});

test('the menu beside a form asks before it leads away from changes', async ({ page, startAs }) => {
  await startAs('provider', '/provider-app/bank-info');
  const bank = page.getByRole('textbox', { name: 'ব্যাংকের নাম' });
  await bank.fill('পূবালী');
  const requests = page.getByRole('navigation').getByRole('link', { name: 'বুকিং' });
  await requests.click();
  // Staying keeps the unsaved text in the form. The same link must ask again afterwards, since the
  // changes are still there.
  await page.getByRole('button', { name: 'এখানে থাকুন' }).click();
  await expect(bank).toHaveValue('পূবালী');
  await requests.click();
  await page.getByRole('button', { name: 'চলে যান' }).click();
  await expect(page).toHaveURL(/pageIndex=3/);
  await expect(bank).toHaveCount(0);

  // The page below the form doesn't open a second time.
  const account = page.getByRole('navigation').getByRole('link', { name: 'অ্যাকাউন্ট' });
  await account.click();
  await page.getByRole('link', { name: 'ব্যাংকের তথ্য' }).click();
  await bank.fill('পূবালী');
  await account.click();
  await page.getByRole('button', { name: 'চলে যান' }).click();
  await expect(page).toHaveURL(/pageIndex=4/);
  // One step back from pageIndex=4 has to reach pageIndex=3. An entry for the form that was left,
  // or a second one for the page below it, would be met first.
  await page.goBack();
  await expect(page).toHaveURL(/pageIndex=3/);
});

test('a phone never loads the wide frame, and a page keeps its text when the window changes', async ({
  page,
  startAs,
}) => {
  const files: string[] = [];
  // Listens before the app is opened, so the list covers its first files too.
  page.on('request', (request) => files.push(request.url()));
  // Replaces the width from the shared setup before the start, as the app would otherwise begin
  // with the wide frame.
  await page.setViewportSize({ width: 390, height: 800 });
  await startAs('customer', '/send-otp');
  const field = page.getByRole('textbox').first();
  await field.fill('01711000001');
  // Comparing a filtered list with an empty one names the unwanted files when the check fails.
  expect(files.filter((file) => /web-menu-bar|footer-view/.test(file))).toEqual([]);

  // The frame changes around the page while it is open. The typed number would be lost if the page
  // were built anew.
  await page.setViewportSize(wide);
  await expect(page.getByRole('link', { name: 'আমার বুকিং' })).toBeVisible();
  await expect(field).toHaveValue('01711000001');
  await page.setViewportSize({ width: 390, height: 800 });
  await expect(page.getByRole('link', { name: 'আমার বুকিং' })).toBeHidden();
  await expect(field).toHaveValue('01711000001');
});

test('a mouse drags a row without opening what lies under it, and then opens it', async ({
  page,
  startAs,
}) => {
  await startAs('customer', '/category/cleaning');
  const row = page.getByRole('group', { name: 'ক্যাটাগরি' });
  const chosen = row.locator('[aria-pressed=true]');
  const before = await chosen.textContent();
  // A row that isn't visible has no box. Zeros satisfy the types then, and the drag moves nothing,
  // so the check of the scroll position fails.
  const { x, y, width, height } = (await row.boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 };
  const [middle, line] = [x + width / 2, y + height / 2];
  await page.mouse.move(middle, line);
  await page.mouse.down();
  // Moves in five steps of 40 pixels, since a real drag consists of many small movements and not
  // of one jump.
  await page.mouse.move(middle - 200, line, { steps: 5 });
  await page.mouse.up();
  // Dragging 200 pixels to the left scrolls the row by the same distance, from 0 to 200.
  expect(await row.evaluate((box) => box.scrollLeft)).toBe(200);
  // Letting go of the mouse must not count as a click on the category under it.
  await expect(chosen).toHaveText(before ?? '');
  // While the row still glides to its place, a click can hit the gap between two categories.
  await expect(async () => {
    await page.mouse.click(middle, line);
    // The short limit ends a failed attempt after a second, so that toPass can click again.
    await expect(chosen).not.toHaveText(before ?? '', { timeout: 1000 });
  }).toPass();
});

test('the newsletter takes an e-mail address, and says so only when the server has it', async ({
  page,
  backend,
  startAs,
}) => {
  await startAs('customer', '/support');
  const field = page.getByRole('textbox', { name: 'আপনার ইমেইল' });
  const button = page.getByRole('button', { name: 'সাবস্ক্রাইব করুন' });
  await field.fill('nusrat');
  await button.click();
  await expect(page.getByText('সঠিক ইমেইল ঠিকানা লিখুন')).toBeVisible();

  await field.fill('nusrat@example.com');
  // The refusal applies to one request, so the same press works the second time.
  backend.refuseNext('/api/v1/customer/subscribe-newsletter', { message: 'পরে চেষ্টা করুন' });
  await button.click();
  await expect(page.getByText('পরে চেষ্টা করুন')).toBeVisible();
  // After a refusal the address stays, ready for another try. It disappears only after success.
  await expect(field).toHaveValue('nusrat@example.com');
  await button.click();
  await expect(page.getByText('সাবস্ক্রাইব করা হয়েছে')).toBeVisible();
  await expect(field).toHaveValue('');
});

test('the provider sees beside any page how many requests wait', async ({ page, startAs }) => {
  await startAs('provider', '/provider-app/crm-jobs');
  // The count is written with a Bengali digit, “৪”, which is 4.
  await expect(page.getByRole('link', { name: /বুকিং/ })).toContainText('৪');
});

// The constant type keeps each role as its exact name instead of a plain string, as startAs is
// called with it.
for (const [role, address] of [
  ['provider', '/provider-app/transaction-report'],
  ['serviceman', '/serviceman-app/?pageIndex=2'],
] as const)
  test(`all of a ${role}'s page is printed`, async ({ page, startAs }) => {
    await startAs(role, address);
    // Waits until the list has arrived, as its height is measured next.
    await expect(page.getByRole('button', { name: 'আরও দেখুন' })).toBeVisible();
    await page.emulateMedia({ media: 'print' });
    // A missing element yields undefined, which becomes 0 and fails the comparisons below.
    const [paper = 0, content = 0] = await page.evaluate(() =>
      [document.documentElement, document.querySelector('main')].map((box) => box?.scrollHeight),
    );
    // Content that fits into the 800 pixels of the window would prove nothing. It has to be
    // taller, and the document at least as tall as the content, so that no inner scroll area cuts
    // the print.
    expect(content).toBeGreaterThan(wide.height);
    expect(paper).toBeGreaterThanOrEqual(content);
  });

test('who asks for more by keyboard goes on where the new rows begin', async ({ page, startAs }) => {
  await startAs('provider', '/provider-app/transaction-report');
  // Read before more rows are loaded. If it says 10, the focus must land on row 10 and row 11 must
  // appear after it.
  const last = (await page.locator('[aria-setsize]').first().getAttribute('aria-setsize')) ?? '';
  await page.getByRole('button', { name: 'আরও দেখুন' }).press('Enter');
  await expect(page.locator('[aria-posinset]:focus')).toHaveAttribute('aria-posinset', last);
  await expect(page.locator(`[aria-posinset="${Number(last) + 1}"]`)).toBeVisible();
});

test('an owner who looks for a service finds the way back to the own business', async ({
  page,
  backend,
  startAs,
}) => {
  // Even with self-registration switched off, a provider must still find the button to his own
  // side.
  backend.configuration('customer').provider_self_registration = 0;
  await startAs('provider', '/support');
  await page.getByRole('button', { name: 'প্রোভাইডার মোড' }).click();
  await expect(page).toHaveURL(/\/provider-app/);
});
