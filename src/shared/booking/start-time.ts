import { clock } from '#/platform/clock';
import { readInDhaka, readWallClock } from '#/shared/time/read';

import type { RepeatBooking } from './booking-model';

/** Nobody in Dhaka comes to the minute. */
const graceTime = 3_600_000;

/** When the work is to begin: at the chosen time. Who wants it at once waits until somebody has taken it. */
export function startTimeOf(
  {
    statusHistories = [],
    serviceSchedule,
    createdAt,
  }: Pick<RepeatBooking, 'statusHistories' | 'serviceSchedule' | 'createdAt'>,
  schedule = serviceSchedule,
) {
  const visit = readWallClock(schedule);
  const taking = statusHistories.findLast(({ bookingStatus }) => bookingStatus === 'accepted');
  const [taken, booked] = [readInDhaka(taking?.createdAt), readInDhaka(createdAt)];
  const isAtOnce = visit && Number(visit) - Number(booked ?? visit) < graceTime;
  return taken && isAtOnce && taken > visit ? taken : visit;
}

export const isLate = (due: Date) => Number(clock.now) >= Number(due) + graceTime;
