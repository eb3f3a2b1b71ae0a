import type { TextKey } from '#/ui/texts';
import { t } from '#/ui/texts';

const week = [
  'saturday',
  'sunday',
  'monday',
  'tuesday',
  'wednesday',
  'thursday',
  'friday',
] as const satisfies readonly TextKey[];

/** Returns the days of the week on which the provider works. */
export const workingDays = (weekends: readonly string[]) => {
  const off = new Set(weekends.map((day) => day.toLowerCase()));
  return week.filter((day) => !off.has(day));
};

/** Returns consecutive days as a range, such as "Sunday – Thursday", and others as a list. */
export function formatDays(days: readonly string[]) {
  const places = days
    .map((day) => week.findIndex((known) => known === day.toLowerCase()))
    .filter((place) => place >= 0)
    .toSorted((one, other) => one - other);
  const names = places.map((place) => t(week[place] ?? 'saturday'));
  const isRange = places.length > 1 && places.every((place, index) => place === (places[0] ?? 0) + index);
  return isRange ? `${names[0]} – ${names.at(-1)}` : names.join(', ');
}
