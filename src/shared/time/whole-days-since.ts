import { clock } from '#/platform/clock';

/** Full days of 24 hours from that moment to now. */
export const wholeDaysSince = (moment: Date | undefined) =>
  moment ? Math.max(0, Math.floor((clock.instant.getTime() - moment.getTime()) / 86_400_000)) : 0;
