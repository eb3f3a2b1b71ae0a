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

/** Returns how long ago somebody joined, such as "2 years ago". */
export function sinceJoinedText(joined: Date, now = clock.instant) {
  const passed = now.getTime() - joined.getTime();
  const [unit, length] = units.find(([, one]) => passed >= one) ?? ['minute', 60_000];
  const count = Math.max(0, Math.floor(passed / length));
  // "always" gives "1 year ago"; "auto" would say "last year", which means the calendar year.
  const format = new Intl.RelativeTimeFormat(texts.language, { numeric: count > 0 ? 'always' : 'auto' });
  // `Intl` formats years with the literary word "পূর্বে" instead of the common "আগে".
  return format.format(-count, unit).replace('পূর্বে', 'আগে');
}
