/*
 * Fills in forms as a provider and checks that mistakes lead to the right field and that entered
 * text survives. The first test takes one set of changes through a missing name, a broken picture,
 * an attempt to leave, a reload and a refused save before it is stored. The other two look at
 * where the focus goes, after a required question was skipped and after Enter in a new form. What
 * the backend holds is prepared or read directly, while the entries go through the page.
 */
import { expect, isAtHome, keepsFiles, test } from './journey';

test('a provider changes what the business says about itself, and loses no word on the way', async ({
  page,
  backend,
  startAs,
}) => {
  await isAtHome(page, backend);
  await startAs('provider', '/provider-app/profile');
  const openSettings = () => page.getByRole('link', { name: 'ব্যবসার সেটিংস' }).click();
  await openSettings();
  const name = page.getByRole('textbox', { name: 'ব্যবসার নাম' });
  const person = page.getByRole('textbox', { name: 'তাঁর নাম' });
  const save = page.getByRole('button', { name: 'সেভ করুন' }).first();

  // Saving with an empty name must fail and lead to that field. Focus and visibility are checked
  // apart, since a focused field can still be scrolled out of sight.
  await name.fill('');
  await person.fill('রফিকুল ইসলাম');
  await save.click();
  await expect(name).toBeFocused();
  await expect(name).toBeInViewport();

  await name.fill('আলো হোম সার্ভিস');
  const pick = async (file: string | { name: string; mimeType: string; buffer: Buffer }) => {
    // The wait for the file chooser starts before the click, because an event that fires earlier
    // than the wait would be missed.
    const picking = page.waitForEvent('filechooser');
    await page.getByRole('button', { name: 'ছবি যোগ করুন' }).click();
    await (await picking).setFiles(file);
  };
  // Name and type say PNG, but the bytes are plain text, so the fault shows only when the picture
  // is opened. It must not count among the kept files, which is why one is expected after two
  // picks.
  await pick({ name: 'licence.png', mimeType: 'image/png', buffer: Buffer.from('no picture') });
  await expect(page.getByText('ছবিটি খোলা যাচ্ছে না')).toBeVisible();
  await pick('public/assets/sample/banner-01.png');
  await keepsFiles(page, 1);
  await page.getByRole('tab', { name: 'কখন খোলা' }).click();
  await expect(page.getByRole('checkbox', { name: 'শুক্রবার' })).toBeChecked();
  // Nothing has been saved yet, so going back asks first. The provider stays, and the name of the
  // person must outlive even a reload.
  await page.getByRole('button', { name: 'ফিরে যান' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'এখানে থাকুন' }).click();
  await page.reload();
  await expect(person).toHaveValue('রফিকুল ইসলাম');

  // Refuses one request. The first save shows the server's message and keeps the text, and the
  // second goes through without anything being entered again.
  backend.refuseNext('/api/v1/provider/update/profile', { message: 'এখন হচ্ছে না' });
  await save.click();
  await expect(page.getByText('এখন হচ্ছে না')).toBeVisible();
  await expect(name).toHaveValue('আলো হোম সার্ভিস');
  await save.click();
  await expect(page.getByText('সেভ হয়েছে')).toBeVisible();
  await page.getByRole('button', { name: 'ফিরে যান' }).click();
  await expect(page.getByRole('heading', { name: 'আলো হোম সার্ভিস' })).toBeVisible();
  const owner = backend.accountOf(backend.signIn('provider'));
  expect(owner?.identification_images).toHaveLength(3);
});

test('a question that is left out comes into view, however far down it is ticked', async ({
  page,
  backend,
  startAs,
}) => {
  // Added before the app starts, so that the form already has this required question when it
  // loads.
  backend.configuration('provider').provider_additional_registration_form_fields.push({
    id: '9',
    title: 'কাজের ধরন',
    placeholder: '',
    is_required: true,
    quantity: 1,
    type: 'checkbox',
    file_format: [],
    options: ['ঘরে', 'বাইরে'],
  });
  await startAs('provider', '/provider-app/business-settings');
  // Other tabs have a button with the same name, and may load first.
  const tab = page.getByRole('tabpanel', { name: 'ব্যবসার তথ্য' });
  // No option is ticked, so the focus has to land on the first of the two, and its text has to be
  // visible.
  await tab.getByRole('button', { name: 'সেভ করুন' }).click();
  await expect(page.getByRole('checkbox', { name: 'ঘরে' })).toBeFocused();
  await expect(page.getByText('ঘরে', { exact: true })).toBeInViewport();
});

test('Enter leads from field to field of a new serviceman, and on to the list of documents', async ({
  page,
  startAs,
}) => {
  await startAs('provider', '/provider-app/addNewServicemanScreen');
  await page.getByRole('textbox', { name: 'নামের প্রথম অংশ' }).fill('রফিক');
  await page.keyboard.press('Enter');
  // Typing goes to whatever has the focus, not to a named field. A wrong jump after Enter would
  // therefore put the number somewhere else, and the check of the phone field would fail.
  await page.keyboard.type('ইসলাম');
  await page.keyboard.press('Enter');
  await page.keyboard.type('1712345678');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('button', { name: 'কোন পরিচয়পত্র' })).toBeFocused();
  await expect(page.getByRole('textbox', { name: 'ফোন নম্বর' })).toHaveValue('1712345678');
  // The last Enter moves on to the documents and must not submit the form, which would bring up
  // complaints about empty fields.
  await expect(page.getByText('এটি দিতে হবে')).toHaveCount(0);
});
