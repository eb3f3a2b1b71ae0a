import { clock } from '#/platform/clock';
import { readInDhaka, readWallClock } from '#/shared/time/read';

import type { RepeatBooking } from './booking-model';

/** Nobody in Dhaka comes to the minute. */
const patience = 3_600_000;

/** When the work is to begin: at the chosen time, but hardly before somebody has taken it. */
export function dueAt(
  { statusHistories = [], serviceSchedule }: Pick<RepeatBooking, 'statusHistories' | 'serviceSchedule'>,
  schedule = serviceSchedule,
) {
  const visit = readWallClock(schedule);
  const taking = statusHistories.findLast(({ bookingStatus }) => bookingStatus === 'accepted');
  const taken = readInDhaka(taking?.createdAt);
  return visit && taken && taken > visit ? taken : visit;
}

export const isLate = (due: Date) => Number(clock.now) >= Number(due) + patience;
