/*
 * Checks that repeating a save after a lost answer doesn't enter a service twice. Calls of one
 * function from `savesService` belong to one entry, so the repeat with 350 replaces the price of
 * 300.
 */
import { expect, test } from 'vitest';

import { loseAnswer, providerApp } from '#/test-app';

import { PvCrmCatalogueController } from './catalogue-controller';

test('a service whose answer got lost is entered once, and its like again on purpose', async () => {
  const { backend, find } = await providerApp();
  const catalogue = find(PvCrmCatalogueController);
  const named = () => backend.state.crmServices.all(({ name }) => name === 'Tap');
  const first = catalogue.savesService(undefined);
  loseAnswer();
  expect(await first({ name: 'Tap', price: 300 })).toBe(false);
  expect(await first({ name: 'Tap', price: 350 })).toBe(true);
  expect(named()).toMatchObject([{ price: 350 }]);

  // A new function stands for a new entry, even with the same name and price: 1 + 1 = 2, despite
  // four calls.
  const second = catalogue.savesService(undefined);
  loseAnswer();
  await second({ name: 'Tap', price: 350 });
  await second({ name: 'Tap', price: 350 });
  expect(named()).toHaveLength(2);
});
