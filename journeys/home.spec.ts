/*
 * Starts at the customer's home and checks its search, place, cart, advertisements and dialogs.
 * Before each test isAtHome prepares the page and the backend, then most tests set standing
 * answers or change sample records, and startAs opens the app. That order matters, because the
 * first requests must already meet the changed backend. A standing answer holds until it is
 * replaced or set to null, which the tests use to let a failing part recover.
 */
import { expect, isAtHome, test } from './journey';

test.beforeEach(({ page, backend }) => isAtHome(page, backend));

test('a search begins at home, and the way back from what it finds leads home', async ({ page, startAs }) => {
  await startAs('customer');
  await page.getByRole('button', { name: 'সার্ভিস খুঁজুন' }).click();
  const field = page.getByRole('dialog').getByRole('combobox');
  await expect(field).toBeFocused();
  await field.fill('বাথরুম');
  await field.press('Enter');
  await expect(page).toHaveURL(/\/search/);
  await expect(page.getByRole('link', { name: 'বাথরুম ডিপ ক্লিনিং' })).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('heading', { name: 'জনপ্রিয় সার্ভিস' })).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test('other results begin at their top, however far down the last ones were read', async ({
  page,
  startAs,
}) => {
  await startAs('customer', '/home?page=search');
  const first = page.getByRole('main').getByRole('listitem').first();
  await page.getByRole('tab', { name: 'সার্ভিস' }).click();
  // Needs the first row in view before it scrolls away from it. So a second call also proves that
  // the new results began at their top.
  const readOn = async () => {
    await expect(first).toBeInViewport();
    // The wheel scrolls whatever is under the pointer, so the pointer has to be over the list
    // first.
    await first.hover();
    await page.mouse.wheel(0, 2000);
    await expect(first).not.toBeInViewport();
  };
  await readOn();
  await page.getByRole('searchbox').fill('ক');
  await readOn();
  await page.getByRole('tab', { name: 'ক্যাটাগরি' }).click();
  await page.getByRole('searchbox').fill('');
  await expect(first).toBeInViewport();
});

test('parts that fail are one note, and another try brings them all', async ({ page, backend, startAs }) => {
  const broken = ['provider/list*', 'advertisements/*', 'service/offers*'].map(
    (path) => `/api/v1/customer/${path}`,
  );
  for (const path of broken) backend.always(path, { status: 500 });
  await startAs('customer');
  const note = page.getByRole('alert').filter({ hasText: 'কিছু অংশ আসেনি' });
  // Three groups of requests fail, yet there must be a single note and not one for each.
  await expect(note).toHaveCount(1);
  await expect(page.getByRole('heading', { name: 'অফার' })).toHaveCount(0);

  // Lifted before the click, so that one retry is enough to bring the parts back.
  for (const path of broken) backend.always(path, null);
  await note.getByRole('button').click();
  await expect(page.getByRole('heading', { name: 'আপনার কাছের প্রোভাইডার' })).toBeVisible();
  await expect(page.getByRole('heading', { name: 'অফার' })).toBeVisible();
  await expect(note).toHaveCount(0);
});

test('who moves to where nobody works hears it once, and finds the way back', async ({
  page,
  backend,
  startAs,
}) => {
  const zone = backend.state.zones.all()[1];
  // The zone is a real one, but it has no services. So the app must say that nobody works there,
  // not that the place is unknown.
  const answer = { zone, available_services_count: 0 };
  await startAs('customer');
  const place = page.getByRole('button', { name: /যেখানে সার্ভিস নেবেন/ });
  await expect(place).toContainText('ধানমন্ডি');
  backend.always('/api/v1/customer/config/get-zone-id*', {
    status: 200,
    body: { response_code: 'default_200', content: answer },
  });
  await place.click();
  await page.getByRole('dialog').getByRole('button', { name: 'সিলেট', exact: true }).click();
  const told = page.getByRole('dialog', { name: 'এই এলাকায় এখনো সার্ভিস নেই' });
  await told.getByRole('button', { name: 'এখানেই থাকুন' }).click();
  await expect(told).toHaveCount(0);
  await expect(page.getByRole('button', { name: 'সার্ভিস এলাকা দেখুন' })).toBeVisible();
  await page.getByRole('navigation').getByRole('button', { name: 'অ্যাকাউন্ট' }).click();
  await page.getByRole('navigation').getByRole('button', { name: 'হোম' }).click();
  // Waits until home is drawn again, so that the missing dialog on the next line means something.
  await expect(page.getByRole('button', { name: 'সার্ভিস এলাকা দেখুন' })).toBeVisible();
  await expect(told).toHaveCount(0);

  await place.click();
  await page.getByRole('dialog').getByRole('button', { name: 'বাড্ডা', exact: true }).click();
  await expect(told).toBeVisible();
  // The normal answers must be back before the return, or the earlier place would be reported as
  // empty too.
  backend.always('/api/v1/customer/config/get-zone-id*', null);
  await told.getByRole('button', { name: 'আগের জায়গায় ফিরুন' }).click();
  // The way back leads to the place before this one, where the user chose to stay, and not to the
  // ধানমন্ডি of the start.
  await expect(place).toContainText('সিলেট');
});

test('the cart makes way for what the keyboard is at', async ({ page, backend, startAs }) => {
  backend.fillCart('customer', 'deep-cleaning');
  await startAs('customer');
  const link = page.getByRole('link', { name: 'সব দেখুন: অফার' });
  await link.focus();
  const cart = page.getByRole('button', { name: 'কার্ট: ১' });
  const place = await cart.boundingBox();
  // Scrolls by the distance between the two tops, which puts the focused link right under the
  // cart. With the link at 900 and the cart at 700 it scrolls by 200.
  await link.evaluate((link, top = 0) => {
    link.closest('.overflow-y-auto')?.scrollBy(0, link.getBoundingClientRect().top - top);
  }, place?.y);
  // Asks which element is topmost at the middle of the link. If the cart still covers it, that is
  // an element outside the link and the answer is false.
  const isOnTop = () =>
    link.evaluate((link) => {
      const { x, y, width, height } = link.getBoundingClientRect();
      return link.contains(document.elementFromPoint(x + width / 2, y + height / 2));
    });
  await expect.poll(isOnTop).toBe(true);
});

test('a newcomer who was invited is welcomed once', async ({ page, backend, startAs }) => {
  const account = backend.state.accounts.all().find(({ phone }) => phone === '+8801711000001');
  const info = { id: account?.id, first_name: 'মিতা', referred_by: 'x', bookings_count: 0 };
  // This answer stays the same after the reload, so the account still looks newly invited then.
  // The welcome can stay away only because the app remembers having shown it.
  backend.always('/api/v1/customer/info', {
    status: 200,
    body: { response_code: 'default_200', content: info },
  });
  await startAs('customer');
  const welcome = page.getByRole('dialog', { name: 'Morvane-এ স্বাগতম!' });
  await welcome.getByRole('button', { name: 'ঠিক আছে' }).click();
  await page.reload();
  // Waits for the content of home, since right after the reload there is no dialog in any case.
  await expect(page.getByRole('heading', { name: 'সব সার্ভিস' })).toBeAttached();
  await expect(welcome).toHaveCount(0);
});

test('a film that is broken doesn’t hold up the advertisements after it', async ({
  page,
  backend,
  startAs,
}) => {
  const [first, second] = backend.state.advertisements.all(({ status }) => status === 'running');
  if (!first || !second) throw new Error('There are too few sample advertisements');
  const near = backend.state.businesses.first(({ zone_id }) => zone_id === backend.state.zones.all()[1]?.id);
  // Puts both advertisements under the same business in the second zone, so that they don't differ
  // in where they are offered.
  for (const one of [first, second]) one.provider_id = near?.id ?? '';
  Object.assign(first, { type: 'video_promotion', video: '/assets/nothing.mp4' });
  await startAs('customer');
  const card = (title = '') => page.getByRole('link', { name: title });
  await card(first.titles.bn).scrollIntoViewIfNeeded();
  await expect(card(first.titles.bn)).toBeInViewport();
  // Nearly the whole second card must be in view. An edge that peeks in beside the first would not
  // show that the row had moved on.
  await expect(card(second.titles.bn)).toBeInViewport({ ratio: 0.9 });
});

test('what moves on home rests while another page covers it, and goes on afterwards', async ({ page }) => {
  const moving = () =>
    page.evaluate(() => {
      // Resting can mean a paused animation or another playback rate, so both are checked. A
      // scooter that is missing from the document also gives false.
      const scooter = document.querySelector('.header-scooter')?.getAnimations()[0];
      return scooter?.playState === 'running' && scooter.playbackRate === 1;
    });
  await page.goto('/home');
  // A pointer on the header would stop the scooter.
  await page.mouse.move(200, 700);
  await expect.poll(moving).toBe(true);
  await page.locator('a[href^="/service/"]').first().click();
  await expect(page).toHaveURL(/service/);
  // Polled, because the animation may come to rest a little after the address changes.
  await expect.poll(moving).toBe(false);
  await page.goBack();
  await expect.poll(moving).toBe(true);
});
