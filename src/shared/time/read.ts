import { asLocal, inDhaka } from '#/platform/clock';

// The server writes three kinds of time in this format: booked times, timestamps of events and times of the
// CRM. Each kind has its own function below.
const layout =
  /^\s*(\d{4})-(\d{1,2})-(\d{1,2})(?:[T\s]+(\d{1,2}):(\d{2})(?::(\d{2})(?:[.,](\d{1,3})\d*)?)?\s*(?:(Z)|([+-]\d{2}):?(\d{2}))?)?/i;

/** Reads date and time as if they were in UTC, and the text's offset from UTC in ms, if it has one. */
function readFields(text: string | undefined) {
  const found = layout.exec(text ?? '');
  if (!found) return undefined;
  const [, year, month, day, hour = 0, minute = 0, second = 0, fraction = '0', utc, zoneHours, zoneMinutes] =
    found;
  const fields = [
    Number(year),
    Number(month) - 1,
    Number(day),
    Number(hour),
    Number(minute),
    Number(second),
  ] as const;
  const reading = new Date(Date.UTC(...fields, Number(fraction.padEnd(3, '0'))));
  // Dates that don't exist are refused, because `Date` would turn "0000-00-00" or 31 February into another
  // day.
  if (
    reading.getUTCFullYear() !== fields[0] ||
    reading.getUTCMonth() !== fields[1] ||
    reading.getUTCDate() !== fields[2]
  ) {
    return undefined;
  }
  const sign = zoneHours?.startsWith('-') ? -1 : 1;
  const zone = utc
    ? 0
    : zoneHours
      ? Number(zoneHours) * hourLong + sign * Number(zoneMinutes) * minuteLong
      : undefined;
  return { reading, zone };
}

const minuteLong = 60_000;
const hourLong = 60 * minuteLong;

/** Reads a moment that the server has recorded in UTC, such as `created_at`. */
export function readInstant(text: string | undefined) {
  const fields = readFields(text);
  return fields && new Date(fields.reading.getTime() - (fields.zone ?? 0));
}

/** Reads a UTC time from the server as local time in Dhaka. */
export function readInDhaka(text: string | undefined) {
  const moment = readInstant(text);
  return moment && inDhaka(moment);
}

/**
 * Reads a time exactly as written, whatever the device's time zone is. For booked times, dates and opening
 * hours.
 */
export function readWallClock(text: string | undefined) {
  const fields = readFields(text);
  return fields && asLocal(fields.reading);
}

/** Reads "09:30", "09:30:00" or "09:30 PM" as a time on 1 January 1970. */
export function readTimeOfDay(text: string | undefined) {
  const found = /^\s*(\d{1,2}):(\d{2})(?::\d{2})?\s*([AP]M)?/i.exec(text ?? '');
  if (!found) return undefined;
  const [, hour, minute, half] = found;
  const hours = half ? (Number(hour) % 12) + (half.toUpperCase() === 'PM' ? 12 : 0) : Number(hour);
  return hours < 24 && Number(minute) < 60 ? new Date(1970, 0, 1, hours, Number(minute)) : undefined;
}

/** Reads a time of the CRM as Dhaka's time, whether the text names a time zone or not. */
export function readCrmTime(text: string | undefined) {
  const fields = readFields(text);
  if (!fields) return undefined;
  return fields.zone === undefined
    ? asLocal(fields.reading)
    : inDhaka(new Date(fields.reading.getTime() - fields.zone));
}
