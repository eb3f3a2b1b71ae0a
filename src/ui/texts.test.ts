/*
 * Checks that only exactly 1 takes the singular: 0 and 11 don't.
 */
import { expect, test } from 'vitest';

import { texts, translate } from './texts';

test('a text fits the number in it', () => {
  // Must come before `translate()`, which reads this shared table.
  texts.use('en', { jobs: '{count} {count|job|jobs} for {name}' });
  const jobs = (count: string) => translate('jobs', { count, name: 'Rafiq' });
  expect([jobs('0'), jobs('1'), jobs('11')]).toEqual([
    '0 jobs for Rafiq',
    '1 job for Rafiq',
    '11 jobs for Rafiq',
  ]);
});
