import { expect, test } from 'vitest';

import { customerApp, providerApp } from '#/test-app';
import { navigator } from '#/ui/navigator';

import { SuggestedServices, SuggestServiceController } from './suggest-service-controller';

test('a suggestion is sent once it says something, and stays in the form until the server has it', async () => {
  const { backend, last } = await customerApp({ as: 'customer' });
  const form = new SuggestServiceController();
  await form.getCategoryList();
  form.categoryId = form.categoryList.value?.[0]?.id ?? '';
  form.serviceName = '  ছাদবাগান ';
  form.serviceDescription = ' \n';
  expect(await form.submitNewServiceRequest()).toBe(false);
  expect(Object.entries(form.problems).flatMap(([field, text]) => (text ? field : []))).toEqual([
    'description',
  ]);
  expect(last('/service/request/make')).toBeUndefined();

  form.serviceDescription = 'গাছে পানি দেওয়া';
  backend.refuseNext('/api/v1/customer/service/request/make');
  await form.submitNewServiceRequest();
  expect(form.serviceName).toBe('  ছাদবাগান ');
  await form.submitNewServiceRequest();
  expect(form).toMatchObject({ serviceName: '', categoryId: '', problems: {} });

  const suggested = new SuggestedServices();
  await suggested.getSuggestedServiceList();
  expect(suggested.suggestedServiceList.value?.[0]).toMatchObject({
    serviceName: 'ছাদবাগান',
    status: 'pending',
  });
});

test("a provider's suggestion may belong to no category, and thanks for it fold the form", async () => {
  const { last } = await providerApp({ page: '/suggest-service' });
  const form = new SuggestServiceController();
  await form.getCategoryList();
  Object.assign(form, { showInputField: true, serviceName: 'ড্রোন', serviceDescription: 'ছাদ পরিষ্কার' });
  form.categoryId = form.categories.at(-1)?.value ?? '';
  await form.submitNewServiceRequest();
  expect(last('/service-request')?.body).toMatchObject({ category_id: '', service_name: 'ড্রোন' });
  expect(form.showInputField).toBe(false);
  expect(navigator.layers.at(-1)?.kind).toBe('sheet');
});
