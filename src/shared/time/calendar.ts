export interface DateRange {
  readonly start: Date;
  readonly end: Date;
}

/** Returns the same time on another day, even if a day has 23 or 25 hours. */
export function addDays(date: Date, days: number) {
  const moved = new Date(date);
  moved.setDate(moved.getDate() + days);
  return moved;
}

const dayNumber = (date: Date) => Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()) / 86_400_000;

/** Returns the number of midnights between two dates: 0 on the same day, negative if `to` is earlier. */
export const daysBetween = (from: Date, to: Date) => dayNumber(to) - dayNumber(from);

export function rangeOf(dates: readonly Date[]): DateRange | undefined {
  const sorted = dates.toSorted((a, b) => a.getTime() - b.getTime());
  const [start, end] = [sorted[0], sorted.at(-1)];
  return start && end && { start, end };
}

/** Weekdays as the server names them, in the order that the app shows. */
export const daysList = [
  'saturday',
  'sunday',
  'monday',
  'tuesday',
  'wednesday',
  'thursday',
  'friday',
] as const;
export type Weekday = (typeof daysList)[number];
