import { clock } from '#/platform/clock';

/** Returns the full days of 24 hours between a moment and now. */
export const wholeDaysSince = (moment: Date | undefined) =>
  moment ? Math.max(0, Math.floor((clock.instant.getTime() - moment.getTime()) / 86_400_000)) : 0;
