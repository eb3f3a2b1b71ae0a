import { expect, isAtHome, test } from './journey';

test('a provider is found on the map, and its page shows what it offers, kind by kind', async ({
  page,
  backend,
  startAs,
}) => {
  await isAtHome(page, backend);
  await startAs('customer', '/nearby-provider?tabIndex=1');
  // The first tap shows where it is, the second opens it.
  const card = page.getByRole('listitem').getByRole('button', { name: /ধানমন্ডি ক্লিনিং ক্রু/ });
  await card.click();
  await expect(card).toHaveAttribute('aria-pressed', 'true');
  await expect(page).toHaveURL(/nearby-provider/);
  await card.click();
  await expect(page).toHaveURL(/\/provider\//);

  const tab = page.getByRole('tab', { name: 'সোফা ও কার্পেট' });
  await tab.click();
  await expect(page.getByRole('heading', { name: 'সোফা ও কার্পেট' })).toBeInViewport();
  await expect(tab).toHaveAttribute('aria-selected', 'true');
  await page.goBack();
  await expect(card).toHaveAttribute('aria-pressed', 'true');
});
