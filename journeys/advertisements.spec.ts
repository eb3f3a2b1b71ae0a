/*
 * Takes one advertisement from an empty form to a paused row in the provider's list. The form
 * refuses an empty sending, then has to keep its input through a stopped request, a refused one
 * and a reload. After that the test decides on the advertisement in the backend itself, and the
 * provider pauses it from the list. The row is found by the title typed at the start, so the steps
 * depend on each other.
 */
import { expect, hearsPushes, test } from './journey';

const store = '/api/v1/provider/advertisements/ads-store';

test('a provider writes an advertisement, sends it over a bad line, and pauses it once it runs', async ({
  page,
  backend,
  startAs,
}) => {
  await startAs('provider', '/provider-app/advertisement-list');
  await page.getByRole('button', { name: 'বিজ্ঞাপন দিন' }).click();
  const send = page.getByRole('button', { name: 'পাঠান', exact: true });
  await send.click();
  await expect(page.getByText('একটি ভিডিও দিন')).toBeVisible();

  await page.getByRole('button', { name: /কবে থেকে কবে পর্যন্ত/ }).click();
  const days = page.getByRole('gridcell').getByRole('button', { disabled: false });
  await days.nth(0).click();
  await days.nth(1).click();
  await page.getByRole('dialog').getByRole('button', { name: 'ঠিক আছে' }).click();
  const title = page.getByLabel('শিরোনাম (সবার জন্য)');
  await title.fill('ঝকঝকে জানালা');
  await page.getByLabel('বিবরণ (সবার জন্য)').fill('এই সপ্তাহে বিশেষ যত্ন');
  // The wait has to begin before the click, or the event could pass unheard.
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'ভিডিও বাছুন' }).click();
  await (await chooser).setFiles('public/assets/branding/mode_select_bg.mp4');
  await page.getByRole('button', { name: 'কেমন দেখাবে' }).click();
  await expect(page.getByRole('dialog').getByRole('article')).toContainText('ঝকঝকে জানালা');
  await page.keyboard.press('Escape');

  await test.step('what is broken off, or fails, is all still there', async () => {
    // This request never gets a response.
    await page.route(`**${store}`, () => {}, { times: 1 });
    await send.click();
    await expect(page.getByRole('progressbar')).toBeVisible();
    await page.goBack();
    await page.getByRole('dialog').getByRole('button', { name: 'পাঠানো থামান' }).click();
    await expect(title).toHaveValue('ঝকঝকে জানালা');
    // The route above swallows one request only, so this sending reaches the backend and gets the
    // 500.
    backend.refuseNext(store, { status: 500, message: 'Out of order' });
    await send.click();
    await expect(page.getByText('Out of order')).toBeVisible();
    await page.reload();
    await expect(title).toHaveValue('ঝকঝকে জানালা');
    await expect(page.locator('video:visible')).toBeVisible();
  });

  // The double click must create one advertisement. With two, `row` would match two articles, and
  // Playwright fails such an expectation.
  await send.dblclick();
  await expect(page.getByRole('dialog', { name: 'বিজ্ঞাপন জমা হয়েছে' })).toBeVisible();
  await page.getByRole('button', { name: 'ঠিক আছে' }).click();
  const row = page.getByRole('article').filter({ hasText: 'ঝকঝকে জানালা' });
  await expect(row).toContainText('অপেক্ষায়');

  // Read after the row has shown, so the last entry is the new one. The final check looks at this
  // same object.
  const ad = backend.state.advertisements.all().at(-1);
  await hearsPushes(backend, 'provider');
  backend.administration.decideAdvertisement(ad?.id ?? '', 'running');
  await expect(row).toContainText('চলছে');
  await row.getByRole('button', { name: /বিজ্ঞাপন #/ }).click();
  await page.getByRole('menuitem', { name: 'থামান' }).click();
  const question = page.getByRole('dialog');
  // Without a reason the dialog stays open and asks for one, so the button is pressed again below.
  await question.getByRole('button', { name: 'থামান' }).click();
  await expect(question.getByText('থামানোর কারণ লিখুন')).toBeVisible();
  await question.getByRole('textbox').fill('দল ছুটিতে');
  await question.getByRole('button', { name: 'থামান' }).click();
  await expect(row).toContainText('থেমে আছে');
  expect(ad).toMatchObject({ status: 'paused', additional_note: 'দল ছুটিতে' });
});
