/*
 * Tests password changes and logins against the test app. The first group loses the answer to a
 * change and expects it to count as done in each of the three roles. The second covers the
 * repeated login with Bengali digits replaced.
 */
import { expect, test } from 'vitest';

import { questionsTo } from '#/customer/feature/profile/profile-questions';
import { UserController } from '#/customer/feature/profile/user-controller';
import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { SmUserController } from '#/serviceman/feature/profile/sm-user-controller';
import { side } from '#/shared/side/side';
import { customerApp, loseAnswer, providerApp, servicemanApp } from '#/test-app';
import { find } from '#/ui/registry';

import { sendPasswordLogin, tokenOf } from './password-sign-in';

const password = 'a-new-password';

/**
 * The profile is loaded before `loseAnswer`, so that the loss is meant for the change and not for
 * the loading.
 */
async function changeAsCustomer() {
  const users = find(UserController);
  const user = (await users.getUserInfo()) ?? {};
  const { firstName = '', lastName = '', email = '', phone = '' } = user;
  const answers = questionsTo(user);
  loseAnswer();
  return users.updateUserProfile({ firstName, lastName, email, phone, password, answers });
}

async function changeAsProvider() {
  loseAnswer();
  return find(PvUserProfileController).updatePassword(password);
}

async function changeAsServiceman() {
  await find(SmUserController).getUserInfo();
  loseAnswer();
  return find(SmUserController).changePassword(password);
}

test.each([
  ['customer', customerApp, changeAsCustomer],
  ['provider', providerApp, changeAsProvider],
  ['serviceman', servicemanApp, changeAsServiceman],
] as const)('a new password counts though the answer to the %s got lost', async (as, start, change) => {
  await start(as === 'customer' ? { as } : {});
  expect(await change()).toBe(true);
});

// In the first row the login as typed is refused, and the repeat with 12345678 matches. In the
// second, the Bengali digits match at once. In the third, the repeat sends 12345679, which differs
// in its last digit.
test.each([
  ['12345678', '১২৩৪৫৬৭৮', true],
  ['১২৩৪৫৬৭৮', '১২৩৪৫৬৭৮', true],
  ['12345678', '১২৩৪৫৬৭৯', false],
])('the password %s typed as %s opens the account: %s', async (stored, typed, opens) => {
  const { backend } = await providerApp();
  const account = backend.state.accountBy('01711000050');
  Object.assign(account ?? {}, { password: stored });
  const identity = { kind: 'phone', value: '+8801711000050' } as const;
  const answer = await sendPasswordLogin(side().client(), 'provider', { identity, password: typed });
  // Only a token counts as opened; an unverified account wouldn't pass as success here.
  expect(tokenOf(answer) !== undefined).toBe(opens);
});
