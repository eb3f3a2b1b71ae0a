/*
 * Takes a provider without services from the first hint through adding one service to removing it
 * again, with the starting state written straight into the backend.
 */
import { expect, test } from './journey';

test('a new business learns where to begin, adds a service, and takes it back from its own list', async ({
  page,
  backend,
  startAs,
}) => {
  const owner = backend.accountOf(backend.signIn('provider'));
  const business = owner && backend.state.businessOf(owner);
  const offered = backend.state.subscribed.all((row) => row.provider_id === business?.id);
  // The list can only be empty at the end if no earlier subscription remains, so all of them are
  // switched off here.
  for (const row of offered) row.is_subscribed = 0;
  if (business) business.tutorial = { service_subscription: '0' };

  await startAs('provider', '/provider-app/all-services?showTutorial=true');
  await page.getByRole('button', { name: 'বুঝেছি' }).click();
  const card = page.getByRole('article').filter({ hasText: 'বাসা পরিষ্কার' });
  await card.getByRole('button', { name: 'যোগ করুন' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'যোগ করুন' }).click();
  await expect(card.getByRole('button', { name: 'যোগ করা আছে' })).toBeDisabled();

  await page.goto('/provider-app/my-subscription');
  await page.getByRole('link', { name: 'বাসা পরিষ্কার' }).click();
  await page.getByRole('button', { name: 'আমার সার্ভিস থেকে বাদ দিন' }).click();
  // Without the exact match, this name would also fit the button clicked just before, which
  // contains the same words.
  await page.getByRole('button', { name: 'বাদ দিন', exact: true }).click();
  await expect(page.getByText('এখনো কোনো সার্ভিস যোগ করেননি')).toBeVisible();
  await expect(page).toHaveURL(/my-subscription/);
});
