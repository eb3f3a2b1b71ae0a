import { expect, isAtHome, test } from './journey';

test('a business that is suspended meanwhile has a page of its own, and its owner may still book', async ({
  page,
  backend,
  startAs,
}) => {
  await isAtHome(page, backend);
  await startAs('provider', '/provider-app/earnings');
  await expect(page.getByRole('heading', { name: 'আয়' })).toBeVisible();
  const owner = backend.accountOf(backend.signIn('provider'));
  const business = owner && backend.state.businessOf(owner);
  if (business) business.status = 'suspended';
  await page.reload();
  await expect(page.getByText('প্রোভাইডার অ্যাকাউন্ট স্থগিত')).toBeVisible();
  await page.getByRole('button', { name: 'কাস্টমার মোডে ফিরুন' }).click();
  await expect(page.getByRole('switch', { name: 'প্রোভাইডার মোড' })).toHaveCount(0);
});
