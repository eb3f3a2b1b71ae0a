/*
 * Fills in a whole application the way the steps ask for it, sends it while the answer gets lost,
 * and checks that it is stored once found and that its password works for signing in.
 */
import { expect, test, vi } from 'vitest';

import { PvApiClient } from '#/provider/api/api-client';
import { PvZones } from '#/provider/feature/business/pv-zones';
import { sendPasswordLogin, tokenOf } from '#/shared/auth/password-sign-in';
import { loseAnswer, providerApp } from '#/test-app';

import { JoinForm } from './join-form';

test('a new business applies step by step, and can sign in at once', async () => {
  const { backend, session, find } = await providerApp({ page: '/sign-up' });
  // The applicant has no account yet, so the form must work without a session.
  session.clear();
  const form = new JoinForm();
  const { business } = form;
  // The zones have to be there before one of them is chosen below.
  await business.loadZones();
  // The 'questions' step exists only if there are additional questions, so this also shows that
  // the test settings contain some and that they may stay unanswered.
  expect(form.steps.filter((step) => form.isComplete(step))).toEqual(['questions']);

  business.take({ latitude: 23.75, longitude: 90.39, address: 'ধানমন্ডি ২৭, ঢাকা' });
  const typed = { company: 'আলো ইলেকট্রিক', phone: '01799000001', email: 'alo@example.com', person: 'রফিক' };
  business.write({ ...typed, zoneId: find(PvZones).zones.value?.at(-1)?.id });
  expect(form.isComplete('business')).toBe(true);
  expect(form.isComplete('contact'), 'reached where the business is').toBe(true);
  business.write({ identityType: 'nid', identityNumber: '1234567890' });
  business.documents.add(new File(['x'], 'nid.png', { type: 'image/png' }));
  form.passwords = { password: 'Secret-123', confirmation: 'Secret-123' };
  form.acceptsTerms = true;
  for (const answer of business.more.answers) answer.text = '5';
  expect(form.steps.filter((step) => !form.isComplete(step))).toEqual([]);

  const refused = vi.fn();
  // Makes the request an outage for the client, so send has to find out by signing in with the new
  // password.
  loseAnswer('/auth/registration');
  expect(await form.send(refused), 'the application stands, though its answer is lost').toBe(true);
  // Passing an earlier form makes send try the sign-in even if the second answer is a refusal
  // instead of an outage.
  expect(await form.send(refused, form), 'and is found by a second try').toBe(true);
  expect(refused).not.toHaveBeenCalled();
  const applied = backend.state.businesses.first(({ company_name }) => company_name === typed.company);
  expect(applied).toMatchObject({
    status: 'pending',
    zone_id: business.values.zoneId,
    place: { latitude: 23.75 },
  });
  const login = {
    identity: { kind: 'phone', value: business.contact.phone },
    password: 'Secret-123',
  } as const;
  expect(tokenOf(await sendPasswordLogin(find(PvApiClient), 'provider', login))).toBeDefined();
});
