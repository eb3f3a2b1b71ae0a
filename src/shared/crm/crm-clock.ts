import type { Reader } from '#/shared/records/record';
import { readCrmTime } from '#/shared/time/read';
import { showDay } from '#/shared/time/show';
import { writeDay, writeWallClock } from '#/shared/time/write';

/** A time on the CRM's clock. Its fields are what people read, on every device. */
export const crmTime: Reader<Date> = {
  read: (value) => (typeof value === 'string' ? readCrmTime(value) : undefined),
  write: writeWallClock,
};

/** A day without a time. */
export const crmDay: Reader<Date> = { ...crmTime, write: writeDay };

/** "5 May 2024" */
export const showCrmDay = (time: Date | undefined) => showDay(time, 'd MMM y') || '–';

/** "5 May 2024, 2:30 PM" */
export const showCrmTime = (time: Date | undefined) => showDay(time, 'd MMM y, h:mm a') || '–';
