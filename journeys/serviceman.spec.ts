import { expect, loginOf, test } from './journey';

test('a serviceman saves his e-mail address, not the name that his provider has corrected meanwhile', async ({
  page,
  backend,
  startAs,
}) => {
  await startAs('serviceman', '/serviceman-app/?pageIndex=3');
  const account = backend.state.accountBy(loginOf('serviceman').phone);
  if (!account) throw new Error('There is no sample serviceman');
  const profile = page.getByText('রফিকুল ইসলাম');
  await expect(profile).toBeVisible();
  account.first_name = 'শফিকুল';
  const fresh = backend.holdNext('/api/v1/serviceman/info');
  await profile.click();
  await page.getByLabel('ইমেইল ঠিকানা').fill('shafiqul@example.com');
  fresh.release();
  await expect(page.getByLabel('নামের প্রথম অংশ')).toHaveValue('শফিকুল');
  await page.getByRole('button', { name: 'সেভ করুন' }).click();
  await expect(page.getByText('সেভ হয়েছে')).toBeVisible();
  expect(account).toMatchObject({ first_name: 'শফিকুল', email: 'shafiqul@example.com' });
});
