import { expect, test } from 'vitest';

import { loseAnswer, providerApp } from '#/test-app';

import { MethodAnswers } from './method-answers';
import { PayoutAccountForm } from './payout-account-form';
import { PvPaymentInfoController } from './pv-payment-info-controller';

const card = {
  methodFields: [
    { inputName: 'card_cvv', inputType: 'number', isRequired: 1 },
    { inputName: 'email', inputType: 'email', isRequired: 0 },
    { inputName: 'expire_date', inputType: 'date', isRequired: 0 },
    { inputName: 'number', inputType: 'number', isRequired: 1 },
  ],
};

test.each([
  [{ card_cvv: '123', number: '1' }, true],
  [{ card_cvv: '123' }, false],
  [{ card_cvv: '123', number: '1', email: 'rahim@' }, false],
  [{ card_cvv: '123', number: '1', expire_date: '12/25' }, false],
  [{ card_cvv: '123', number: '1', expire_date: '12/2027' }, true],
])('what a payout method asks for, answered with %j, will do: %s', (stored, isComplete) => {
  const answers = new MethodAnswers(card, stored);
  expect(answers.isComplete).toBe(isComplete);
  expect(Object.keys(answers.texts)).toEqual(['email', 'number', 'card_cvv', 'expire_date']);
});

test('an account is switched as its owner saw it, also when it was switched elsewhere meanwhile', async () => {
  const { find, backend } = await providerApp();
  const accounts = find(PvPaymentInfoController);
  await accounts.getPaymentMethods();
  const [, bank] = accounts.paymentMethods.value ?? [];
  const id = bank?.id ?? '';
  const stored = () => backend.state.savedAccounts.get(id)?.is_active;
  expect([bank?.isActive, stored()]).toEqual([true, true]);
  await accounts.setActive(id, false);
  expect(stored()).toBe(false);
  await accounts.setActive(id, false);
  expect(stored()).toBe(false);
});

test('an account whose answer got lost is kept once', async () => {
  const { find, backend } = await providerApp();
  const accounts = find(PvPaymentInfoController);
  const before = backend.state.savedAccounts.all().length;
  const form = await accounts.begin();
  if (!(form instanceof PayoutAccountForm)) throw new Error('There is no way to be paid out');
  for (const name of Object.keys(form.answers?.texts ?? {})) form.answers?.write(name, '01811222333');
  loseAnswer('/payment-information/store');
  expect(await accounts.save(form)).toBe(true);
  expect(backend.state.savedAccounts.all()).toHaveLength(before + 1);
});
