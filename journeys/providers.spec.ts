import { expect, isAtHome, test } from './journey';

test('a provider is found on the map, and its page shows what it offers, kind by kind', async ({
  page,
  backend,
  startAs,
}) => {
  await isAtHome(page, backend);
  await startAs('customer', '/nearby-provider?tabIndex=1');
  // Dragging the map by a marker doesn't select that marker.
  const sign = page.locator('.map-marker button').first();
  await sign.hover();
  const { x = 0, y = 0 } = (await sign.boundingBox()) ?? {};
  await page.mouse.down();
  await page.mouse.move(x + 60, y + 60, { steps: 5 });
  await page.mouse.up();
  await expect(sign).toHaveAttribute('aria-pressed', 'false');

  // The first tap shows the provider on the map, the second one opens the provider's page.
  const card = page.getByRole('listitem').getByRole('button', { name: /^ধানমন্ডি হোম ক্রু/ });
  await card.click();
  await expect(card).toHaveAttribute('aria-pressed', 'true');
  await expect(page).toHaveURL(/nearby-provider/);
  await card.click();
  await expect(page).toHaveURL(/\/provider\//);

  const tab = page.getByRole('tab', { name: 'সোফা ও কার্পেট' });
  await tab.click();
  await expect(page.getByRole('heading', { name: 'সোফা ও কার্পেট' })).toBeInViewport();
  await expect(tab).toHaveAttribute('aria-selected', 'true');

  // A service that is opened from this page will be booked from this provider.
  await page.getByRole('link', { name: 'সোফা শ্যাম্পু ওয়াশ' }).click();
  await page.getByRole('button', { name: 'যোগ করুন' }).click();
  await expect(page.getByRole('dialog').getByText('ধানমন্ডি হোম ক্রু')).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('dialog')).toBeHidden();
  await page.goBack();
  await expect(tab).toBeVisible();
  await page.goBack();
  await expect(card).toHaveAttribute('aria-pressed', 'true');
});

test('a provider’s services stay where they are when the last bookings there arrive late', async ({
  page,
  backend,
  startAs,
}) => {
  await isAtHome(page, backend);
  let arrive = () => {};
  const late = new Promise<void>((resolve) => (arrive = resolve));
  await page.route('**/rebooking/list-by-provider*', async (route) => {
    await late;
    await route.continue();
  });
  const provider = backend.state.businesses.all()[0]?.id;
  // On the first start of a device, the app doesn't know yet which lists there are.
  await startAs('customer', `/provider/${provider}`);
  const services = page.getByRole('heading', { name: 'যেসব কাজ করেন' });
  await expect(services).toBeVisible();
  const place = await services.boundingBox();
  arrive();
  await expect(page.getByRole('heading', { name: 'শেষ বুকিং' })).toBeAttached();
  expect(await services.boundingBox()).toEqual(place);
});
