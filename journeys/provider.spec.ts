/*
 * Checks two ways into and out of the provider mode. In the first test, a business is suspended in
 * the backend while its owner has the app open, and the owner goes back to being a customer. In
 * the second, a new business fills in the application, steps back, reloads, and finally signs in
 * with an account that exists already.
 */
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
  // Changed directly in the backend's state while the earnings page is open, so the app finds out
  // when it goes back.
  if (business) business.status = 'suspended';
  await page.getByRole('button', { name: 'ফিরে যান' }).click();
  await expect(page.getByText('প্রোভাইডার অ্যাকাউন্ট স্থগিত')).toBeVisible();
  await page.getByRole('button', { name: 'গ্রাহক মোডে ফিরুন' }).click();
  await expect(page.getByRole('switch', { name: 'প্রোভাইডার মোড' })).toHaveCount(0);
});

test('a new business applies, and finds what it typed after a step back and a reload', async ({
  page,
  context,
  backend,
  startAs,
}) => {
  await context.grantPermissions(['geolocation']);
  // The address expected from the map below, in ধানমন্ডি, goes with this position. Change both
  // together.
  await context.setGeolocation({ latitude: 23.7461, longitude: 90.3742 });
  await isAtHome(page, backend);
  // With this one request refused, the app treats the account as having no business and offers the
  // application.
  backend.refuseNext('/api/v1/provider/account/overview', { status: 401 });
  await startAs('provider');
  await page.getByRole('button', { name: 'আবেদন করুন' }).click();
  const goOn = page.getByRole('button', { name: 'এগিয়ে যান' });
  await page.getByLabel('ব্যবসার নাম').fill('আলো ইলেকট্রিক');
  await page.getByRole('textbox', { name: 'ফোন নম্বর' }).fill('01799000001');
  await page.getByRole('textbox', { name: 'ইমেইল ঠিকানা' }).fill('alo@example.com');
  await goOn.click();
  const onMap = page.getByRole('button', { name: 'ম্যাপে জায়গাটি দেখান' });
  // Going on without a place keeps the step open. The message is tied to the button as its
  // description, so a screen reader reads it there too.
  await expect(onMap).toHaveAccessibleDescription('ম্যাপে জায়গাটি দেখিয়ে দিন');
  await onMap.click();
  await page.getByRole('button', { name: 'এই ঠিকানাটি নিন' }).click();
  await expect(page.getByLabel('ব্যবসার ঠিকানা')).toHaveValue(/ধানমন্ডি/);
  await page.getByRole('button', { name: /কোন এলাকায় কাজ করেন/ }).click();
  await page.getByText('ঢাকা দক্ষিণ').click();
  await goOn.click();
  // The heading of the next step gets the focus, so a second Enter presses nothing.
  await expect(page.getByRole('heading', { name: 'কার সঙ্গে কথা বলব?' })).toBeFocused();
  await page.getByLabel(/নাম/).fill('রফিক');
  // This number already has an account, unlike the one typed first. The end of the test depends on
  // that.
  const number = '01711000004';
  await page.getByRole('button', { name: 'ফিরে যান' }).click();
  await expect(page.getByRole('main').getByRole('heading', { level: 2 })).toBeFocused();
  await page.getByRole('textbox', { name: 'ফোন নম্বর' }).fill(number);
  await page.reload();
  await expect(page.getByLabel('ব্যবসার নাম')).toHaveValue('আলো ইলেকট্রিক');

  await test.step('a customer learns at once that the account will do, and applies on one page', async () => {
    // One press for each of the two steps, whose fields are still filled in after the reload.
    await goOn.click();
    await goOn.click();
    await page.getByRole('button', { name: 'অন্য নম্বর বা ইমেইল দিন' }).click();
    // Choosing another number leads back to the first step, with the refused number marked as
    // invalid.
    await expect(page.getByRole('textbox', { name: 'ফোন নম্বর' })).toHaveAttribute('aria-invalid', 'true');
    // The number is left as it is, so two presses bring up the same dialog, and this time the
    // account is used.
    await goOn.click();
    await goOn.click();
    await page.getByRole('dialog').getByRole('button', { name: 'সাইন ইন' }).click();
    await expect(page.getByText('গ্রাহকদের বুকিং পেতে')).toBeVisible();
  });
});
