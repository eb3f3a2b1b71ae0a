/*
 * Checks that sub-category answers arriving out of order stay with their own category, and that a
 * failed request leaves its list without a value.
 */
import { expect, test } from 'vitest';

import { customerApp } from '#/test-app';

import { CategoryController } from './category-controller';

test('each category keeps its own parts, however late their answers come', async () => {
  const { backend, find } = await customerApp();
  const categories = find(CategoryController);
  const path = '/api/v1/customer/category/childes';
  // The first request stays unanswered until `release`, so "painting" finishes before "cleaning"
  // although it was asked for later.
  const slow = backend.holdNext(path);
  const first = categories.getSubCategoryList('cleaning');
  await categories.getSubCategoryList('painting');
  const shown = categories.subCategoryList('painting').value;
  slow.release();
  await first;
  // `toBe` compares identity: the late answer must not even replace the list with an equal one.
  expect(categories.subCategoryList('painting').value).toBe(shown);
  expect(categories.subCategoryList('cleaning').value).not.toEqual(shown);

  backend.always(path, { fail: true });
  await categories.getSubCategoryList('plumbing');
  expect(categories.subCategoryList('plumbing')).toMatchObject({ failed: true, value: undefined });
});
