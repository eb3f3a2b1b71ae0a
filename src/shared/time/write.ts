const months = 'January February March April May June July August September October November December'.split(
  ' ',
);
const weekdays = 'Sunday Monday Tuesday Wednesday Thursday Friday Saturday'.split(' ');

const two = (number: number) => String(number).padStart(2, '0');
const onTwelve = (date: Date) => date.getHours() % 12 || 12;

const letters: Record<string, (date: Date) => string | number | undefined> = {
  y: (date) => date.getFullYear(),
  yy: (date) => two(date.getFullYear() % 100),
  yyyy: (date) => String(date.getFullYear()).padStart(4, '0'),
  M: (date) => date.getMonth() + 1,
  MM: (date) => two(date.getMonth() + 1),
  MMM: (date) => months[date.getMonth()]?.slice(0, 3),
  MMMM: (date) => months[date.getMonth()],
  d: (date) => date.getDate(),
  dd: (date) => two(date.getDate()),
  EEE: (date) => weekdays[date.getDay()]?.slice(0, 3),
  EEEE: (date) => weekdays[date.getDay()],
  HH: (date) => two(date.getHours()),
  h: onTwelve,
  hh: (date) => two(onTwelve(date)),
  mm: (date) => two(date.getMinutes()),
  ss: (date) => two(date.getSeconds()),
  a: (date) => (date.getHours() < 12 ? 'AM' : 'PM'),
};

/**
 * Formats a date by the usual pattern letters, always in English. Text in single quotes stays as it is. No
 * library does this, because it would take up a tenth of the size limit for the code that loads before the
 * home page.
 */
export const writeDate = (date: Date, pattern: string) =>
  pattern.replace(
    /'([^']*)'|([A-Za-z])\2*/g,
    (part, quoted?: string) => quoted ?? String(letters[part]?.(date) ?? part),
  );

/** Formats a day for requests: "2025-01-31". */
export const writeDay = (date: Date) => writeDate(date, 'yyyy-MM-dd');

/** Formats a time on Dhaka's clocks for requests: "2025-01-31 09:30:00". */
export const writeWallClock = (date: Date) => writeDate(date, 'yyyy-MM-dd HH:mm:ss');
