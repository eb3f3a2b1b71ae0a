/*
 * Checks how a customer picks a place: by search, by moving the map under the pin, on the address
 * form, or from the list of served areas. `livesIn` puts a place into localStorage before the app
 * loads, and `savedPlace` reads back what the app has stored there. Tests that need a known place
 * must call `livesIn` before `startAs`, because an init script affects just the pages loaded after
 * it.
 */
import type { Page } from '@playwright/test';

import { expect, test } from './journey';
import { moveMap } from './map';

const pick = 'এখানেই সার্ভিস চাই';

/** Stores this place for the customer, as after an earlier visit. */
async function livesIn(page: Page, zoneId: string) {
  const address = { lat: '23.7808', lon: '90.4168', address: 'গুলশান ১ চত্বর, ঢাকা', zone_id: zoneId };
  // The address is turned into JSON twice, here and again inside the script, so the stored value
  // is a JSON string that itself contains JSON. `savedPlace` therefore parses twice.
  await page.addInitScript((saved) => {
    // The init script runs again on each page load. Without this check, a later load would put the
    // old place back over the one that the test has picked.
    if (!localStorage.getItem('corben_user_address'))
      localStorage.setItem('corben_user_address', JSON.stringify(saved));
  }, JSON.stringify(address));
}

/**
 * With nothing stored, 'null' parses to null, and parsing that gives null again, so the comparison
 * in the test fails instead of the parser.
 */
const savedPlace = (page: Page) =>
  page.evaluate(
    () => JSON.parse(JSON.parse(localStorage.getItem('corben_user_address') ?? 'null')) as object,
  );

test('a customer without a place finds one by search, with the keyboard alone', async ({
  page,
  startAs,
  backend,
}) => {
  // The `page` parameter decodes to /offers, which is where the test expects to land after the
  // choice.
  await startAs('customer', '/pick-map?page=%2Foffers&route=true');
  const button = page.getByRole('button', { name: pick });
  await expect(page.getByText('ম্যাপ সরিয়ে বা খুঁজে')).toBeVisible();
  await expect(button).toBeDisabled();

  await page.getByRole('combobox').focus();
  await page.keyboard.type('বনানী');
  await expect(page.getByRole('option')).toHaveCount(2);
  // The arrow moves from the text to an option and Enter takes it. The mouse isn't used anywhere
  // in this test.
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Enter');
  await expect(page.getByText(/^বনানী রেলওয়ে স্টেশন/)).toBeVisible();
  await button.focus();
  await page.keyboard.press('Enter');

  await expect(page).toHaveURL(/\/offers$/);
  const [zone] = backend.state.zones.all();
  expect(await savedPlace(page)).toMatchObject({ lat: '23.7944', lon: '90.4008', zone_id: zone?.id });
});

test('the map is moved under the pin, and only places with service can be picked', async ({
  page,
  startAs,
  backend,
}) => {
  await livesIn(page, backend.state.zones.all()[0]?.id ?? '');
  await startAs('customer', '/pick-map');
  const button = page.getByRole('button', { name: pick });
  await expect(button).toBeEnabled();

  // Zooming out first brings more of the map into view before the long way east, from 90.4168 to
  // 90.5 degrees.
  for (let step = 0; step < 4; step++) await page.getByRole('button', { name: 'দূরে নিন' }).click();
  await moveMap(page, { latitude: 23.81, longitude: 90.5 });
  await expect(page.getByText('এই এলাকায় এখনো সার্ভিস নেই')).toBeVisible();
  await expect(button).toBeDisabled();

  // Coming back into a served area must enable the button again, so the answer has to follow each
  // move of the map and not just the first.
  await moveMap(page, { latitude: 23.8, longitude: 90.42 });
  await expect(button).toBeEnabled();
  await button.click();
  await expect(page).toHaveURL(/\/home/);
  // A moved map stops near the wanted 23.8, not exactly on it: 23.7991 and 23.8004 pass, 23.81
  // doesn't. The earlier 23.7808 doesn't pass either, so the new place has really replaced it.
  expect(await savedPlace(page)).toMatchObject({ lat: expect.stringMatching(/^23\.(80|79)/) });
});

test('a new address is written on a sheet that makes room for the map and for the keyboard', async ({
  page,
  startAs,
  backend,
}) => {
  await livesIn(page, backend.state.zones.all()[0]?.id ?? '');
  await page.setViewportSize({ width: 390, height: 800 });
  // With a name in the account, the form would fill in the contact person by itself.
  Object.assign(backend.state.accountBy('01711000001') ?? {}, { first_name: '' });
  await startAs('customer', '/add-address?page=address');
  const save = page.getByRole('button', { name: 'ঠিকানা সেভ করুন' });
  const line = page.getByLabel('কোথায় সার্ভিস চান');
  const name = page.getByPlaceholder('যিনি বাসায় থাকবেন');
  await expect(line).toHaveValue(/গুলশান/);
  await expect(name).not.toBeInViewport();

  // Saving without a name must bring the empty field into view and focus it, while the button
  // stays visible too.
  await save.click();
  await expect(page.getByText('যাঁর সঙ্গে যোগাযোগ হবে, তাঁর নাম লিখুন')).toBeInViewport();
  await expect(name).toBeFocused();
  await expect(save).toBeInViewport();

  // Dragging the sheet down closes the keyboard and shows the map. First, `hover()` waits for the sheet.
  await page.getByRole('button', { name: 'কমান' }).hover();
  await page.mouse.down();
  // Ends at 700 of the 800 pixels of height set above. The steps send moves in between, so the
  // sheet sees a drag and not one jump.
  await page.mouse.move(200, 700, { steps: 8 });
  await page.mouse.up();
  await expect(name).not.toBeFocused();
  await expect(name).not.toBeInViewport();

  // The map also shows again if the user returns to it by keyboard.
  await name.focus();
  const search = page.getByRole('combobox');
  const isThere = () => search.evaluate((field) => field === document.activeElement);
  // Goes back through the fields until the search has the focus. The limit of 20 keeps a page that
  // never gets there from hanging the test.
  for (let step = 0; step < 20 && !(await isThere()); step++) await page.keyboard.press('Shift+Tab');
  await expect(search).toBeInViewport({ ratio: 1 });

  await name.fill('রহিমা খাতুন');
  // Enter in the name field has to move the focus to the phone number, because the next line types
  // into whatever has the focus.
  await page.keyboard.press('Enter');
  await page.keyboard.type('01712345678');
  await page.getByRole('button', { name: 'অফিস' }).click();
  await save.click();
  await expect
    .poll(() => backend.state.addresses.all().find((one) => one.contact_person_name === 'রহিমা খাতুন'))
    .toMatchObject({ contact_person_number: '+8801712345678', address_label: 'office', lat: '23.7808' });
  await expect(save).toBeHidden();
});

test('a guest without a place writes an address, and finds it by search', async ({ page, backend }) => {
  // Sets the mode but no place, so the button to save stays disabled at first. The app stores
  // JSON, hence the quotes inside the quotes.
  await page.addInitScript(() => localStorage.setItem('morvane_active_mode', '"customer"'));
  await page.goto('/add-address?page=address');
  const save = page.getByRole('button', { name: 'ঠিকানা সেভ করুন' });
  await expect(save).toBeDisabled();
  await page.getByRole('combobox').fill('বনানী');
  await page.getByRole('option').first().click();
  await expect(page.getByLabel('কোথায় সার্ভিস চান')).toHaveValue(/বনানী/);
  await page.getByPlaceholder('যিনি বাসায় থাকবেন').fill('করিম');
  await page.getByLabel('ফোন নম্বর').fill('01812345678');
  await save.click();
  await expect
    .poll(() => backend.state.addresses.all().find((one) => one.contact_person_name === 'করিম'))
    .toMatchObject({ contact_person_number: '+8801812345678', address: expect.stringContaining('বনানী') });
});

test('a served area is chosen from the list and shown on the map', async ({ page, startAs }) => {
  await startAs('customer', '/service-area');
  await page.getByRole('button', { name: 'চট্টগ্রাম' }).click();
  await expect(page.getByRole('button', { name: pick })).toBeEnabled();
  await expect(page.getByText(/চট্টগ্রাম [০-৯]+, বাংলাদেশ/)).toBeVisible();
});
