import { clock } from '#/platform/clock';
import { timeInWords } from '#/ui/fields/time-in-words';
import { t, texts } from '#/ui/texts';

import { addDays, daysBetween } from './calendar';
import { showDay, showTime } from './show';

// Only dates within Bengali sentences are in Bengali. All other dates are in English.
const inWords = new Intl.DateTimeFormat('bn', { day: 'numeric', month: 'long', timeZone: 'UTC' });
const weekdays = ['sunday', 'monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday'] as const;

/** Returns a date for a sentence, such as "১০ জানুয়ারি" or "10 Jan". */
export const dateInWords = (day: Date) =>
  texts.language === 'bn'
    ? inWords.format(Date.UTC(2000, day.getMonth(), day.getDate())).replace(' ', '\u00a0')
    : showDay(day, 'd MMM');

function nameOf(day: Date) {
  const daysAhead = daysBetween(clock.today, day);
  if (daysAhead === -1) return t('yesterday');
  if (daysAhead === 0) return t('today');
  if (daysAhead === 1) return t('tomorrow');
  if (daysAhead > 0 && daysAhead < 7) return t(weekdays[day.getDay() as 0]);
  return dateInWords(day);
}

const isBeforeDawn = (moment: Date) => moment.getHours() < 4;

/** Returns the Bengali name of a night after midnight: Saturday, 2 AM is still "Friday night". */
function nightOf(moment: Date) {
  if (texts.language !== 'bn' || !isBeforeDawn(moment)) return undefined;
  const isThisNight = daysBetween(clock.today, moment) === 0 && isBeforeDawn(clock.now);
  return isThisNight ? undefined : `${nameOf(addDays(moment, -1))} দিবাগত`;
}

/** Returns the day of a moment in everyday words: "tomorrow", "Friday", "12 Mar". */
export function nameOfDay(moment: Date) {
  const night = nightOf(moment);
  return night ? `${night} রাতে` : nameOf(moment);
}

/** Returns day and time in words that fit into a sentence. */
export const dayAndTime = (moment: Date) => ({
  day: nightOf(moment) ?? nameOf(moment),
  time: timeInWords(moment) ?? showTime(moment),
});
