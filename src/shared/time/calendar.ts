export interface DateRange {
  readonly start: Date;
  readonly end: Date;
}

/** The same time on another day, also where a day has 23 or 25 hours. */
export function addDays(date: Date, days: number) {
  const moved = new Date(date);
  moved.setDate(moved.getDate() + days);
  return moved;
}

const dayNumber = (date: Date) => Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()) / 86_400_000;

/** How many midnights lie between the two; 0 on the same day, negative when the second is earlier. */
export const daysBetween = (from: Date, to: Date) => dayNumber(to) - dayNumber(from);

export function rangeOf(dates: readonly Date[]): DateRange | undefined {
  const sorted = dates.toSorted((a, b) => a.getTime() - b.getTime());
  const [start, end] = [sorted[0], sorted.at(-1)];
  return start && end && { start, end };
}

/** In the order in which a week is shown here, and as the server calls them. */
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
