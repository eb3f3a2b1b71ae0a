import { clock } from '#/platform/clock';
import { readInDhaka, readWallClock } from '#/shared/time/read';

import type { RepeatBooking } from './booking-model';

/**
 * Delay after which a job counts as late, in ms. It is long, because nobody in Dhaka arrives on the minute.
 */
const graceTime = 3_600_000;

/**
 * Returns when the work should start. For an ASAP booking, this is when it was accepted, otherwise the chosen
 * time.
 */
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
