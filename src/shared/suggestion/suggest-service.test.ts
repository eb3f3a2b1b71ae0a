import { expect, test } from 'vitest';

import { customerApp } from '#/test-app';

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
