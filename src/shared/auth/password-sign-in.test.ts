import { expect, test } from 'vitest';

import { questionsTo } from '#/customer/feature/profile/profile-questions';
import { UserController } from '#/customer/feature/profile/user-controller';
import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { SmUserController } from '#/serviceman/feature/profile/sm-user-controller';
import { customerApp, loseAnswer, providerApp, servicemanApp } from '#/test-app';
import { find } from '#/ui/registry';

const password = 'a-new-password';

async function changeAsCustomer() {
  const users = find(UserController);
  const user = (await users.getUserInfo()) ?? {};
  const { firstName = '', lastName = '', email = '', phone = '' } = user;
  const answers = questionsTo(user).sent;
  loseAnswer();
  return (await users.updateUserProfile({ firstName, lastName, email, phone, password, answers })).isSaved;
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
