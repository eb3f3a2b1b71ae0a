import { clock } from '#/platform/clock';
import { texts } from '#/ui/texts';

const day = 86_400_000;

const units = [
  ['year', 365 * day],
  ['month', 30 * day],
  ['day', day],
  ['hour', day / 24],
  ['minute', 60_000],
] as const;

/** "2 years ago" */
export function sinceJoinedText(joined: Date, now = clock.instant) {
  const passed = now.getTime() - joined.getTime();
  const [unit, length] = units.find(([, one]) => passed >= one) ?? ['minute', 60_000];
  const count = Math.max(0, Math.floor(passed / length));
  // "Last year" would be another one than the 365 days before now.
  const format = new Intl.RelativeTimeFormat(texts.language, { numeric: count > 0 ? 'always' : 'auto' });
  // Only for years does `Intl` take the bookish "পূর্বে".
  return format.format(-count, unit).replace('পূর্বে', 'আগে');
}
