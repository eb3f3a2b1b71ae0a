import { clock } from '#/platform/clock';
import { digits, t, texts } from '#/ui/texts';

/** A point of a chart: a year, a month or a day as a number, and its place in the lists of the answer. */
interface Moment {
  at: number;
  place: number;
}

/** In the order of time. Years without anything are in between; those to come aren't. */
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

/** The moments at which there is something, down to what a bar can show; in the answer's order. */
export const busyMoments = (timeline: readonly number[] = [], amounts: readonly number[] = [], least = 0) =>
  timeline.flatMap((at, place) => {
    const value = amounts[place] ?? 0;
    return value > least ? [{ at, place, value }] : [];
  });

/** How a moment reads below a chart, and in full. */
export function namesOf(at: number, grain?: string) {
  if (grain === 'month') {
    const name = (month: 'short' | 'long') =>
      new Intl.DateTimeFormat(texts.language, { month }).format(new Date(2000, at - 1));
    return { label: name('short'), name: name('long') };
  }
  const label = digits(at);
  return { label, name: grain === 'day' ? t('day_of_month', { day: label }) : label };
}
