/*
 * Checks that `BusinessForm` keeps a typed address when the first place is picked, and replaces it
 * at the next pick.
 */
import { expect, test } from 'vitest';

import { providerApp } from '#/test-app';

import { BusinessForm } from './business-form';

test('an address that is typed outlasts its first point on the map, and follows a later one', async () => {
  // The form reads the app's configuration when it is created, so the app comes first.
  await providerApp();
  const form = new BusinessForm();
  form.write({ address: 'বাসা ৭, তিনতলা, বনানী' });
  form.take({ latitude: 23.79, longitude: 90.4, address: 'রোড ১১, বনানী' });
  expect(form.values.address).toBe('বাসা ৭, তিনতলা, বনানী');
  form.take({ latitude: 23.74, longitude: 90.37, address: 'রোড ৮, ধানমন্ডি' });
  expect(form.values.address).toBe('রোড ৮, ধানমন্ডি');
});
