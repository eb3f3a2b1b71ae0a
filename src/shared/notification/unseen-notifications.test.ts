/*
 * Checks the unseen count against a test backend, after sign-in, deletion and a new announcement.
 */
import { expect, test } from 'vitest';

import { servicemanApp } from '#/test-app';

import { UnseenNotifications } from './unseen-notifications';

test('what is new counts from the first sign-in on, also after the business has deleted some', async () => {
  const { backend, find } = await servicemanApp();
  const { notifications } = backend.state;
  const announce = () =>
    backend.administration.announce('provider-serviceman', { type: 'general', title: 'Rain', body: 'Today' });
  const bell = find(UnseenNotifications);
  const count = async () => {
    await bell.count();
    return bell.unseen;
  };
  announce();
  announce();
  expect(await count()).toBe(0);
  for (const { id } of notifications.all()) notifications.delete(id);
  // The total is now 0, below the stored number, so `count` stores 0. Otherwise the next
  // notification would stay uncounted, as a negative difference becomes 0.
  expect(await count()).toBe(0);
  announce();
  expect(await count()).toBe(1);
});
