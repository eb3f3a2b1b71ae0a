/*
 * Tests which answers complete a payout method, and how accounts are switched and saved when a
 * response gets lost. The first test uses `MethodAnswers` alone, while the others start the
 * provider app and compare the controller's results with the backend's state. The last one starts
 * the app repeatedly with the same device and backend, to see what a draft brings back.
 */
import { expect, test, vi } from 'vitest';

import { Draft } from '#/shared/form/draft';
import { loseAnswer, loseLine, providerApp, told } from '#/test-app';
import { navigator } from '#/ui/navigator';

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

// Optional fields may stay empty, but must be valid once filled: "rahim@" fails although the email
// isn't required. The date "12/25" fails and "12/2027" passes, so the year needs four digits.
test.each([
  [{ card_cvv: '123', number: '1' }, true],
  [{ card_cvv: '123' }, false],
  [{ card_cvv: '123', number: '1', email: 'rahim@' }, false],
  [{ card_cvv: '123', number: '1', expire_date: '12/25' }, false],
  [{ card_cvv: '123', number: '1', expire_date: '12/2027' }, true],
])('what a payout method asks for, answered with %j, will do: %s', (stored, isComplete) => {
  const answers = new MethodAnswers(card, stored);
  expect(answers.isComplete).toBe(isComplete);
  // All four keys exist even when only one answer was stored, and their order differs from that of
  // `methodFields`.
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
  // Asks for the state that the account already has. As the server can only toggle, a request sent
  // without a look at the current state would make the account active again.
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
  // The account was stored although its response got lost, so saving must report success without
  // storing a second one.
  expect(await accounts.save(form)).toBe(true);
  expect(backend.state.savedAccounts.all()).toHaveLength(before + 1);
});

test('an account with a password stands there once, and the device never keeps that', async () => {
  const app = await providerApp();
  const { state } = app.backend;
  const [method] = state.withdrawMethods.all(({ is_default }) => is_default === 1);
  const pin = { input_type: 'password', input_name: 'wallet_pin', placeholder: '', is_required: 1 } as const;
  method?.method_fields.push(pin);
  const kept = () => state.savedAccounts.all((account) => 'wallet_pin' in account.method_field_data);
  // Starts the app anew on the same device and backend, as after a restart, and opens the draft
  // under the same name.
  const open = async () => {
    const accounts = (await providerApp(app)).find(PvPaymentInfoController);
    const draft = new Draft('payout account', () => accounts.begin());
    draft.open(navigator.to('/notifications'));
    await vi.waitFor(() => expect(draft.form.value).toBeDefined());
    const save = () => draft.save((form, earlier) => accounts.save(form, earlier));
    return { answers: draft.form.value?.answers, save };
  };
  const { answers, save } = await open();
  answers?.write('account_number', '01811222333');
  answers?.write('wallet_pin', '74319');
  loseLine('/payment-information/store');
  // Not awaited, because the connection is lost: the test goes on as soon as the backend holds the
  // account.
  void save();
  await vi.waitFor(() => expect(kept()).toHaveLength(1));
  const later = await open();
  expect(JSON.stringify([...app.device.stored])).not.toContain('74319');
  // The account number returns from the draft, while the password is empty and has to be typed
  // again.
  expect(later.answers?.texts).toEqual({ account_number: '01811222333', wallet_pin: '' });
  later.answers?.write('wallet_pin', '74319');
  expect(await later.save(), told()).toBe(true);
  // The second save has to recognise the account that arrived earlier, so the count stays at one.
  expect(kept()).toHaveLength(1);
});
