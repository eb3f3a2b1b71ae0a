import { expect, test } from 'vitest';

import { PvApiClient } from '#/provider/api/api-client';
import { succeeded } from '#/shared/api/answer';
import { sendPasswordLogin, tokenOf } from '#/shared/auth/password-sign-in';
import { providerApp } from '#/test-app';

import { JoinForm } from './join-form';

test('a new business applies step by step, and can sign in at once', async () => {
  const { backend, session, find } = await providerApp({ page: '/sign-up' });
  session.clear();
  const form = new JoinForm();
  await form.loadZones();
  expect(form.steps.filter((step) => form.isComplete(step))).toEqual(['questions']);

  form.take({ latitude: 23.75, longitude: 90.39, address: 'ধানমন্ডি ২৭, ঢাকা' });
  const typed = { company: 'আলো ইলেকট্রিক', phone: '01799000001', email: 'alo@example.com', person: 'রফিক' };
  for (const [name, text] of Object.entries(typed)) form.write(name as keyof typeof typed, text);
  form.zoneId = form.zones.value?.at(-1)?.id;
  expect(form.isComplete('business')).toBe(true);
  expect(form.isComplete('contact'), 'reached where the business is').toBe(true);
  form.identityType = 'nid';
  form.write('identityNumber', '1234567890');
  form.documents.files = [new File(['x'], 'nid.png', { type: 'image/png' })];
  form.write('password', 'Secret-123');
  form.write('confirmation', 'Secret-123');
  form.acceptsTerms = true;
  for (const answer of form.more.answers) answer.text = '5';
  expect(form.steps.filter((step) => !form.isComplete(step))).toEqual([]);

  expect(succeeded(await form.send(), 'registration_200')).toBe(true);
  const business = backend.state.businesses.first(({ company_name }) => company_name === typed.company);
  expect(business).toMatchObject({ status: 'pending', zone_id: form.zoneId, place: { latitude: 23.75 } });
  const login = { identity: { kind: 'phone', value: form.signIn.phone }, password: 'Secret-123' } as const;
  expect(tokenOf(await sendPasswordLogin(find(PvApiClient), 'provider', login))).toBeDefined();
});
