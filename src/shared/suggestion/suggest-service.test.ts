/*
 * Tests the suggestion form and its controller against the test app's backend, without rendering a
 * page. The cases cover validation, sending again after a failure, recognising a suggestion from
 * an earlier form, and a provider's suggestion without a category.
 */
import { expect, test } from 'vitest';

import { customerApp, loseAnswer, providerApp } from '#/test-app';

import { SuggestionForm, SuggestServiceController } from './suggest-service-controller';

test('a suggestion is sent once it says something, and arrives once', async () => {
  const { backend, last } = await customerApp({ as: 'customer' });
  const suggestions = new SuggestServiceController();
  await suggestions.getCategoryList();
  const form = new SuggestionForm();
  const { id = '' } = suggestions.categoryList.value?.[0] ?? {};
  // The description is only white space, which trimming reduces to nothing, so it alone is
  // reported. The spaces around the name must be gone from the request body checked below.
  form.write({ categoryId: id, serviceName: '  ছাদবাগান ', serviceDescription: ' \n' });
  expect(Object.entries(form.problems).flatMap(([field, text]) => (text ? field : []))).toEqual([
    'description',
  ]);

  form.write({ serviceDescription: 'গাছে পানি দেওয়া' });
  // A refused request gives false, and the same form can then be submitted again.
  backend.refuseNext('/api/v1/customer/service/request/make');
  expect(await suggestions.submitNewServiceRequest(form)).toBe(false);
  loseAnswer('/service/request/make');
  expect(await suggestions.submitNewServiceRequest(form)).toBe(true);
  expect(last('/service/request/make')?.body).toMatchObject({ service_name: 'ছাদবাগান' });
  await suggestions.getSuggestedServiceList();
  expect(suggestions.suggestedServiceList.value?.[0]).toMatchObject({
    serviceName: 'ছাদবাগান',
    status: 'pending',
  });
});

test('a suggestion of which nobody knew goes out once, also after a restart', async () => {
  const { backend } = await providerApp();
  const suggestions = new SuggestServiceController();
  const [earlier, later] = [new SuggestionForm(), new SuggestionForm()];
  // Both forms have equal values, as if the user had typed the same suggestion again.
  for (const form of [earlier, later])
    form.write({ categoryId: 'others', serviceName: 'ড্রোন', serviceDescription: 'ছাদ পরিষ্কার' });
  // Counted first, so that the test doesn't depend on how many requests the backend starts with.
  const before = backend.state.serviceRequests.size;
  expect(await suggestions.submitNewServiceRequest(earlier)).toBe(true);
  // The second form has no entry of its own; passing `earlier` lets it find the suggestion that
  // has arrived. It reports success, yet the count grows by one only.
  expect(await suggestions.submitNewServiceRequest(later, earlier)).toBe(true);
  expect(backend.state.serviceRequests.size).toBe(before + 1);
});

test("a provider's suggestion may belong to no category", async () => {
  const { last } = await providerApp({ page: '/suggest-service' });
  const suggestions = new SuggestServiceController();
  const form = new SuggestionForm();
  form.write({ serviceName: 'ড্রোন', serviceDescription: 'ছাদ পরিষ্কার' });
  // The last option is the one added for providers. It exists even though the categories aren't
  // loaded here, and its value `others` is sent as an empty `category_id`.
  form.write({ categoryId: suggestions.categories.at(-1)?.value ?? '' });
  expect(await suggestions.submitNewServiceRequest(form)).toBe(true);
  expect(last('/service-request')?.body).toMatchObject({ category_id: '', service_name: 'ড্রোন' });
});
