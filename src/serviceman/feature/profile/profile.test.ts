/*
 * Checks that `updateProfile` can tell a lost answer from a lost request.
 */
import { expect, test } from 'vitest';

import { loseAnswer, servicemanApp } from '#/test-app';

import { SmUserController } from './sm-user-controller';

test('a new picture is saved when only the answer was lost, and not when the request was', async () => {
  const { backend, find } = await servicemanApp();
  const users = find(SmUserController);
  const save = async () => {
    // Beginning anew stores the current profile, so the second save compares against the picture
    // of the first. The e-mail address never changes, which leaves the picture to decide.
    const form = await users.begin();
    if (!('write' in form)) throw new Error('There is no profile');
    form.write({ picture: new File(['x'], 'me.png', { type: 'image/png' }) });
    return users.updateProfile(form);
  };
  loseAnswer('/update/profile');
  expect(await save()).toBe(true);
  backend.failNext('/api/v1/serviceman/update/profile');
  expect(await save()).toBe(false);
});
