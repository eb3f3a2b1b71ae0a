import type { DateRange } from './calendar';
import { readInstant } from './read';
import { writeDate } from './write';

interface Settings {
  /** The configuration's, asked for at each text, since it may arrive later. */
  timeFormat: () => string | undefined;
  /** How a date stands before its time. */
  dateBeforeTime: string;
  range: { format: string; between: string };
}

/** The texts that a side shows for dates. A date that is missing or can't be read gives an empty one. */
export function dateTexts({ timeFormat, dateBeforeTime, range: inRange }: Settings) {
  const write = (date: Date | undefined, pattern: string) => (date ? writeDate(date, pattern) : '');
  const withTime = (date: Date | undefined, pattern = '') =>
    write(date, pattern + (timeFormat() === '24' ? 'HH:mm' : 'hh:mm a'));

  return {
    write,
    withTime,
    /** A moment from the server, which on the device is a local time. */
    isoUtcStringToLocalDate: readInstant,
    isoStringToLocalDateAndTime: (text: string | undefined) =>
      withTime(readInstant(text), "dd MMM yyyy 'at' "),
    dateMonthYearTime: (date: Date | undefined) => withTime(date, dateBeforeTime),
    dateStringMonthYear: (date: Date | undefined, format = 'd MMM, y') => write(date, format),
    convertDateTimeToTime: (date: Date | undefined) => withTime(date),
    convertStringTimeToDateTime: (date: Date | undefined) => withTime(date, "EEE 'at' "),
    convert24HourTimeTo12HourTimeWithDay: (date: Date | undefined, today: boolean) =>
      withTime(date, today ? "'Today at' " : "'Yesterday at' "),
    convertDateTimeRangeToString(range: DateRange | undefined, { format = inRange.format } = {}) {
      const [start, end] = [write(range?.start, format), write(range?.end, format)];
      return start === end ? start : start + inRange.between + end;
    },
  };
}
