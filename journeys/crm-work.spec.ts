/*
 * Takes jobs and invoices of a provider through their forms and then compares the page with the
 * records in the backend's state. The tests read new records with at(-1), so they depend on the
 * backend adding them at the end. One test also changes records directly between two visits to the
 * form, to bring about a situation that the pages alone would not quickly give.
 */
import { expect, test } from './journey';

test('a provider takes a job for a customer to its end, and is paid', async ({ page, backend, startAs }) => {
  await startAs('provider', '/provider-app/crm-jobs');
  await page.getByRole('link', { name: 'নতুন কাজ' }).click();
  await page.getByRole('button', { name: /কোন গ্রাহক/ }).click();
  await page.getByRole('searchbox', { name: /নাম/ }).fill('রোজিনা');
  await page.getByRole('button', { name: /রোজিনা খাতুন/ }).click();
  await page.getByRole('textbox', { name: 'কী কাজ' }).fill('ট্যাংক পরিষ্কার');
  await page.getByRole('button', { name: 'তালিকা থেকে' }).click();
  await page.getByRole('button', { name: /^পানির ট্যাংক পরিষ্কার/ }).click();
  await page.getByRole('textbox', { name: 'পরিমাণ' }).fill('২');

  // The form keeps its content when the user leaves the page.
  await page.goBack();
  await page.getByRole('link', { name: 'নতুন কাজ' }).click();
  // The total in the button's name shows that the chosen service and the quantity of 2 came back
  // with the form.
  await page.getByRole('button', { name: /সেভ করুন • ৳২,৪০০/ }).click();

  // The button on the page and the one that confirms in the dialog have the same name, so each is
  // looked up within its own area. The dialog must be gone before the next round, or the next
  // lookup could meet the old one.
  for (const step of ['প্রস্তুতি চলছে', 'পথে', 'কাজ চলছে', 'শেষ']) {
    await page.getByRole('main').getByRole('button', { name: step, exact: true }).click();
    await page.getByRole('dialog').getByRole('button', { name: step, exact: true }).click();
    await expect(page.getByRole('dialog')).toHaveCount(0);
  }
  await expect(page.getByText('কাজের ইনভয়েসও তৈরি হয়ে গেছে')).toBeVisible();
  await page.getByRole('button', { name: /^INV-/ }).click();

  await page.getByRole('button', { name: 'পেমেন্ট যোগ করুন' }).click();
  const sheet = page.getByRole('dialog');
  // 1,000 of the 2,400 is paid, so the invoice must show as partly paid.
  await sheet.getByRole('textbox', { name: 'কত টাকা' }).fill('১০০০');
  await sheet.getByRole('button', { name: 'বিকাশ' }).click();
  await sheet.getByRole('textbox', { name: 'ট্রানজেকশন নম্বর' }).fill('8N7A6D5');
  await sheet.getByRole('button', { name: 'পেমেন্ট যোগ করুন' }).click();
  await expect(page.getByText('কিছুটা দেওয়া')).toBeVisible();
  await expect(page.getByText('৳১,০০০ • বিকাশ')).toBeVisible();
  // An array in toMatchObject must have the same length, so this also proves that the payment was
  // stored once. The amount typed in Bengali digits is a number here.
  expect(backend.state.crmInvoices.all().at(-1)?.payments).toMatchObject([
    { amount: 1000, method: 'bkash', reference: '8N7A6D5' },
  ]);
});

test('a job finds who is in the book already, and is given to nobody who has left', async ({
  page,
  backend,
  startAs,
}) => {
  const { state } = backend;
  // The form below is filled in with a new name but this lead's number, so the number alone must
  // lead to the existing record.
  const [lead] = state.crmCustomers.all(({ stage }) => stage === 'lead');
  await startAs('provider', '/provider-app/crm-job-form');
  await page.getByRole('button', { name: 'নতুন গ্রাহক' }).click();
  await page.getByLabel('নাম').first().fill('ক্যাফে');
  await page.getByLabel('ফোন').fill(lead?.phone ?? '');
  await page.getByLabel('কী কাজ').fill('এসি');
  await page.getByRole('button', { name: 'নিজে লিখুন' }).click();
  await page.getByLabel('কাজ বা জিনিসের নাম').fill('এসি ধোয়া');
  await page.getByRole('button', { name: /সেভ করুন/ }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'হ্যাঁ' }).click();
  await expect(page.getByRole('heading', { name: 'এসি', exact: true })).toBeVisible();
  const job = state.crmJobs.all().at(-1);
  // Saying yes in the dialog ties the job to the existing lead instead of to a second record with
  // the same phone.
  expect(job?.customer_id).toBe(lead?.id);

  const [man] = state.servicemen.all(({ provider_id }) => provider_id === job?.provider_id);
  // Changes the backend's own records without a request: the job gets a serviceman, who is then
  // marked as deleted. The form has to be opened after this, so that it loads the job in this
  // state.
  Object.assign(job ?? {}, { serviceman_id: man?.id });
  Object.assign(man ?? {}, { deleted_at: '2027-01-01T00:00:00Z' });
  await page.goto(`/provider-app/crm-job-form?id=${job?.id}`);
  await page.getByLabel('কী কাজ').fill('এসি, দোতলা');
  await page.getByRole('button', { name: /সেভ করুন/ }).click();
  await expect(page.getByText('কাজটা এখন কারও হাতে নেই')).toBeVisible();
  // `job` is still the record in the backend's state, so the save shows in it without another
  // lookup. The new title proves that the save went through although the serviceman was dropped.
  expect(job).toMatchObject({ title: 'এসি, দোতলা', serviceman_id: null });
});

test('the figure of unpaid invoices leads to just these', async ({ page, startAs }) => {
  await startAs('provider', '/provider-app/crm');
  const figure = page.getByRole('link', { name: /আনপেইড ইনভয়েস/ });
  // The sample data has two unpaid invoices, and the list behind the link must have the same
  // number.
  await expect(figure).toContainText('২');
  await figure.click();
  await expect(page.getByRole('link', { name: /^INV-/ })).toHaveCount(2);
});

test('a job takes whoever is added on the way with the address, and a price as it was copied', async ({
  page,
  backend,
  startAs,
}) => {
  await startAs('provider', '/provider-app/crm-job-form');
  await page.getByRole('button', { name: /কোন গ্রাহক/ }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'নতুন গ্রাহক যোগ করুন' }).click();
  await page.getByRole('textbox', { name: 'নাম', exact: true }).fill('কামাল উদ্দিন');
  await page.getByRole('textbox', { name: 'ঠিকানা' }).fill('রোড ৯, উত্তরা');
  await page.getByRole('button', { name: 'সেভ করুন' }).click();
  await expect(page.getByRole('button', { name: /কামাল উদ্দিন/ })).toBeVisible();
  await page.getByRole('textbox', { name: 'কী কাজ' }).fill('এসি');
  await page.getByRole('button', { name: 'নিজে লিখুন' }).click();
  await page.getByLabel('কাজ বা জিনিসের নাম').fill('এসি ধোয়া');
  // insertText puts the whole text in at once without key presses, much like a paste. The field
  // must drop the currency, its full stop, the commas and the closing /-, but keep the decimal
  // point and the kind of digits: 'Tk. 12,500/-' becomes 12500, while ১২,৫০০.৫০ stays in Bengali
  // digits.
  const price = page.getByLabel('প্রতিটির দাম');
  for (const [copied, read] of [
    ['Tk. 12,500/-', '12500'],
    ['টা. ১২,৫০০.৫০', '১২৫০০.৫০'],
    ['BDT 125,000.00', '125000.00'],
  ] as const) {
    await price.fill('');
    await page.keyboard.insertText(copied);
    await expect(price).toHaveValue(read);
  }
  await page.keyboard.press('ArrowLeft');
  await page.keyboard.insertText('789');
  // The caret stood between the two zeros of 125000.00. Of 789 only the 7 fits, as the third
  // decimal, and the 0 after the caret is kept instead of being pushed out.
  await expect(price).toHaveValue('125000.070');
  await price.fill('১২৫০০০');
  await page.getByRole('button', { name: /সেভ করুন/ }).click();
  await expect(page.getByRole('heading', { name: 'এসি', exact: true })).toBeVisible();
  // The newest job must point to the newest customer and carry the address that was typed in the
  // customer's form, not in the job's. The price in Bengali digits is stored as a number.
  expect(backend.state.crmJobs.all().at(-1)).toMatchObject({
    customer_id: backend.state.crmCustomers.all().at(-1)?.id,
    address: 'রোড ৯, উত্তরা',
    items: [{ unit_price: 125_000 }],
  });
});
