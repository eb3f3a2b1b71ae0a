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

/** The days on which a provider works, when these are its days off. */
export const workingDays = (weekends: readonly string[]) => {
  const off = new Set(weekends.map((day) => day.toLowerCase()));
  return week.filter((day) => !off.has(day));
};

/** Days that follow each other as a range, others one by one. */
export function formatDays(days: readonly string[]) {
  const places = days
    .map((day) => week.findIndex((known) => known === day.toLowerCase()))
    .filter((place) => place >= 0)
    .toSorted((one, other) => one - other);
  const names = places.map((place) => t(week[place] ?? 'saturday'));
  const isRange = places.length > 1 && places.every((place, index) => place === (places[0] ?? 0) + index);
  return isRange ? `${names[0]} – ${names.at(-1)}` : names.join(', ');
}
