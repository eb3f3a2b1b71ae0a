import { clock } from '#/platform/clock';
import { digits, t, texts } from '#/ui/texts';

/** A point of a chart: a year, month or day as a number, and its index in the arrays of the response. */
interface Moment {
  at: number;
  place: number;
}

/** Returns the points of a chart, sorted by time. In a chart by year, missing years up to now are added. */
export function momentsOf(timeline: readonly number[] = [], grain?: string): Moment[] {
  if (grain !== 'year') return timeline.map((at, place) => ({ at, place })).toSorted((a, b) => a.at - b.at);
  if (timeline.length === 0) return [];
  const first = Math.min(...timeline);
  const last = Math.max(clock.now.getFullYear(), ...timeline);
  return Array.from({ length: last - first + 1 }, (_, index) => {
    const at = first + index;
    return { at, place: timeline.indexOf(at) };
  });
}

/** Returns the points with an amount above `least`, in the order of the response. */
export const busyMoments = (timeline: readonly number[] = [], amounts: readonly number[] = [], least = 0) =>
  timeline.flatMap((at, place) => {
    const value = amounts[place] ?? 0;
    return value > least ? [{ at, place, value }] : [];
  });

/** Returns the short name of a point for the axis of a chart, and its full name. */
export function namesOf(at: number, grain?: string) {
  if (grain === 'month') {
    const name = (month: 'short' | 'long') =>
      new Intl.DateTimeFormat(texts.language, { month }).format(new Date(2000, at - 1));
    return { label: name('short'), name: name('long') };
  }
  const label = digits(at);
  return { label, name: grain === 'day' ? t('day_of_month', { day: label }) : label };
}
