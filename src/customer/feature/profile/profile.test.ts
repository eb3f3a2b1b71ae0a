import { expect, test } from 'vitest';

import { customerApp } from '#/test-app';
import { find } from '#/ui/registry';

import { questionsTo } from './profile-questions';
import { UserController } from './user-controller';

test('a new password leaves the rest of the profile as it is, and a refused address says which field it is', async () => {
  const { backend } = await customerApp({ as: 'customer' });
  const users = find(UserController);
  const before = await users.getUserInfo();
  if (!before) throw new Error('no profile');
  const { firstName = '', lastName = '', email = '', phone = '' } = before;
  const same = { firstName, lastName, email, phone, answers: questionsTo(before).sent };
  const changed = await users.updateUserProfile({ ...same, password: 'new-password' });
  expect(changed.isSaved).toBe(true);
  const kept = ({ userInfoModel: user }: UserController) => [
    user?.firstName,
    user?.phone,
    user?.profileImage,
    user?.additionalData,
  ];
  expect(kept(users)).toEqual([firstName, phone, before.profileImage, before.additionalData]);

  const other = backend.state.accounts.first((account) => account.email !== email && account.email !== '');
  const refused = await users.updateUserProfile({ ...same, email: other?.email ?? '' });
  expect(refused.isSaved).toBe(false);
  expect(refused.refusals.email).toBeTruthy();
});
