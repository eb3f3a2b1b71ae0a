/*
 * Checks when the list of a day is shortened, and in which order the remaining entries stand.
 */
import { expect, test } from 'vitest';

import { mostUrgent } from './todays-work';

/**
 * Puts the completed entries first, so unfinished work can lead the result only through sorting.
 */
const after = (count: number, ...rest: string[]) =>
  [...Array.from({ length: count }, () => 'completed'), ...rest].map((status) => ({ status }));

test('on a busy day the dashboard shows what is still to be done, and then what is done', () => {
  expect(mostUrgent(after(8, 'ongoing', 'accepted'))).toHaveLength(10);
  // Nine completed entries and four others make 13, which is above the limit of 10, so six remain.
  const shown = mostUrgent(after(9, 'ongoing', 'accepted', 'on_the_way', 'pending'));
  expect(shown.map(({ status }) => status)).toEqual([
    'accepted',
    'pending',
    'ongoing',
    'on_the_way',
    'completed',
    'completed',
  ]);
});
