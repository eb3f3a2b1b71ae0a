import type { Reader } from '#/shared/records/record';
import { readCrmTime } from '#/shared/time/read';
import { showDay } from '#/shared/time/show';
import { writeDay, writeWallClock } from '#/shared/time/write';

/** Reads and writes a time of the CRM. All devices show it in Dhaka's time, whatever their time zone is. */
export const crmTime: Reader<Date> = {
  read: (value) => (typeof value === 'string' ? readCrmTime(value) : undefined),
  write: writeWallClock,
};

/** Reads a date, and writes it without a time. */
export const crmDay: Reader<Date> = { ...crmTime, write: writeDay };

/** Formats a date like "5 May 2024". */
export const showCrmDay = (time: Date | undefined) => showDay(time, 'd MMM y') || '–';

/** Formats a date and time like "5 May 2024, 2:30 PM". */
export const showCrmTime = (time: Date | undefined) => showDay(time, 'd MMM y, h:mm a') || '–';
