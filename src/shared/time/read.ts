import { asLocal, inDhaka } from '#/platform/clock';

// The server writes times in three ways that look alike; only the field's meaning says which reader it needs.
const layout =
  /^\s*(\d{4})-(\d{1,2})-(\d{1,2})(?:[T\s]+(\d{1,2}):(\d{2})(?::(\d{2})(?:[.,](\d{1,3})\d*)?)?\s*(?:(Z)|([+-]\d{2}):?(\d{2}))?)?/i;

/** The clock reading in a text as if it stood in UTC, and how far its zone is from there, if it names one. */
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
  // "0000-00-00" and 31 February would otherwise turn into other days.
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

/** A moment that the server recorded in UTC: `created_at` and its like. */
export function readInstant(text: string | undefined) {
  const fields = readFields(text);
  return fields && new Date(fields.reading.getTime() - (fields.zone ?? 0));
}

/** The same on Dhaka's clock, for what begins and ends with a day there: plans, advertisements. */
export function readInDhaka(text: string | undefined) {
  const moment = readInstant(text);
  return moment && inDhaka(moment);
}

/** A time that holds as written, wherever the device is: schedules, dates, opening hours. */
export function readWallClock(text: string | undefined) {
  const fields = readFields(text);
  return fields && asLocal(fields.reading);
}

/** "09:30", "09:30:00" or "09:30 PM", on 1 January 1970. */
export function readTimeOfDay(text: string | undefined) {
  const found = /^\s*(\d{1,2}):(\d{2})(?::\d{2})?\s*([AP]M)?/i.exec(text ?? '');
  if (!found) return undefined;
  const [, hour, minute, half] = found;
  const hours = half ? (Number(hour) % 12) + (half.toUpperCase() === 'PM' ? 12 : 0) : Number(hour);
  return hours < 24 && Number(minute) < 60 ? new Date(1970, 0, 1, hours, Number(minute)) : undefined;
}

/** A time on the CRM's clock, which shows Dhaka's time on every device. */
export function readCrmTime(text: string | undefined) {
  const fields = readFields(text);
  if (!fields) return undefined;
  return fields.zone === undefined
    ? asLocal(fields.reading)
    : inDhaka(new Date(fields.reading.getTime() - fields.zone));
}
