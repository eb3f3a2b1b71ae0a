/*
 * Checks how the visits of a series are split into current, upcoming and finished ones, with a
 * visit written as its status.
 */
import { expect, test } from 'vitest';

import { groupDates } from './series-log';

test.each([
  ['completed accepted accepted', { now: [1], upcoming: [2], over: [0] }],
  ['pending accepted', { now: [], upcoming: [0, 1], over: [] }],
  ['accepted ongoing canceled accepted', { now: [1], upcoming: [0, 3], over: [2] }],
])('of the dates %s the right one counts now', (statuses, groups) => {
  const dates = statuses.split(' ').map((bookingStatus, id) => ({ id: String(id), bookingStatus }));
  const log = groupDates(dates as Parameters<typeof groupDates>[0]);
  // Reduces the groups to the positions of their visits, which the cases list.
  const ids = Object.entries(log).map(([name, group]) => [name, group.map(({ id }) => Number(id))]);
  expect(Object.fromEntries(ids)).toEqual(groups);
});
