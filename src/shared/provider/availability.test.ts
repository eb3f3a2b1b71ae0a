/*
 * Checks `isUnderTime` at fixed local times, both for hours within one day and for hours that run
 * past midnight.
 */
import { expect, test } from 'vitest';

import { isUnderTime } from './availability';

const hours = { timeSchedule: { startTime: '09:00', endTime: '18:00:00' } };
// 1 January is a Friday.
const at = (hour: number, minute: number) => new Date(2027, 0, 1, hour, minute, 40);

// With hours from 18:00 to 02:00, 01:30 on Friday still belongs to Thursday's opening. A day off
// on Friday therefore leaves it open, and one on Thursday closes it.
test.each([
  [hours, at(9, 0), false],
  [hours, at(9, 1), true],
  [hours, at(17, 59), true],
  [hours, at(18, 0), false],
  [{ ...hours, weekends: ['friday'] }, at(12, 0), false],
  [{ timeSchedule: { startTime: '18:00', endTime: '02:00' } }, at(1, 30), true],
  [{ timeSchedule: { startTime: '18:00', endTime: '02:00' } }, at(12, 0), false],
  [{ timeSchedule: { startTime: '18:00', endTime: '02:00' }, weekends: ['friday'] }, at(1, 30), true],
  [{ timeSchedule: { startTime: '18:00', endTime: '02:00' }, weekends: ['thursday'] }, at(1, 30), false],
  [{}, at(12, 0), false],
])('%j at %s is open: %s', (provider, now, open) => {
  expect(isUnderTime(provider, now)).toBe(open);
});
