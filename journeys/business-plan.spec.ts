/*
 * Follows one provider through buying, paying for and ending a plan, in a single journey where
 * each part needs the state that the part before has left. A payment fails first and succeeds
 * second, both begun by the same helper. Then the test takes a feature out of the plans in the
 * backend and tries to reach that feature by a link and by its address. Ending the plan comes
 * last, since the earlier parts need a running one.
 */
import { expect, test } from './journey';

test('a provider changes the plan, pays it, and finds the payment', async ({ page, backend, startAs }) => {
  await startAs('provider', '/provider-app/business-plan');
  const change = async () => {
    // The second click of the double click must not disturb the purchase. The lookups below take
    // the last dialog on the page, so they don't depend on there being just one.
    await page.getByRole('button', { name: 'প্ল্যান বদলান' }).dblclick();
    await page
      .getByRole('listitem')
      .filter({ hasText: 'বৃদ্ধি' })
      .getByRole('button', { name: 'কিনুন' })
      .click();
    // The dialog shows the price with VAT, and the features that the new plan doesn't have.
    await expect(page.getByRole('dialog').last()).toContainText(/পাবেন না: রিপোর্ট.*৳১,৩৬৩.৯৫/);
    await page.getByText('বিকাশ', { exact: true }).click();
    await page.getByRole('dialog').last().getByRole('button', { name: 'প্ল্যান বদলান' }).click();
  };
  await change();
  // After the failure the provider must still be on the plan page, because the second call of the
  // helper starts there without navigating.
  await page.getByRole('button', { name: /Let it fail/ }).click();
  await expect(page.getByText('টাকা যায়নি')).toBeVisible();
  await expect(page).toHaveURL(/provider-app\/business-plan/);

  await change();
  await page.getByRole('button', { name: 'টাকা দিন · Pay' }).click();
  await expect(page.getByText('টাকা জমা হয়েছে')).toBeVisible();
  await expect(page.getByRole('heading', { name: 'বৃদ্ধি' })).toBeVisible();
  await page.getByRole('tab', { name: 'পেমেন্ট' }).click();
  await expect(page.getByRole('article').filter({ hasText: 'বৃদ্ধি' })).toContainText('বিকাশ');

  await test.step('what the plan leaves out stays closed, also to a typed address', async () => {
    // Changing every plan saves finding out which one was bought.
    for (const plan of backend.state.packages.all())
      plan.feature_list = plan.feature_list.filter((feature) => feature !== 'advertisement');
    await page.goto('/provider-app/?pageIndex=4');
    await page.getByRole('link', { name: 'বিজ্ঞাপন' }).click();
    await expect(page.getByText('আপনার এখনকার প্ল্যানে এই সুবিধাটি নেই')).toBeVisible();
    // The refused link explains itself on the spot, so the address keeps its page index.
    await expect(page).toHaveURL(/pageIndex=4/);
    await page.goto('/provider-app/advertisement-list');
    await page.getByRole('button', { name: 'প্ল্যান বাছুন' }).click();
    await expect(page).toHaveURL(/provider-app\/business-plan/);
  });

  await test.step('whoever ends it learns before and after that no more bookings can be taken', async () => {
    await page.getByRole('button', { name: 'প্ল্যান বন্ধ করুন' }).click();
    const question = page.getByRole('dialog');
    await expect(question).toContainText('আর নতুন বুকিং নিতে পারবেন না');
    await question.getByRole('button', { name: 'প্ল্যান বন্ধ করুন' }).click();
    await expect(page.getByText(/বাতিল করা আছে, তাই বুকিং নিতে পারবেন না/)).toBeVisible();
  });
});
