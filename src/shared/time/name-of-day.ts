import { clock } from '#/platform/clock';
import { digits, t, texts } from '#/ui/texts';

import { daysBetween } from './calendar';
import { showDay, showTime } from './show';

// A sentence in Bengali has its dates in Bengali, too.
const inWords = new Intl.DateTimeFormat('bn', { day: 'numeric', month: 'long' });
const spoken = new Intl.DateTimeFormat('bn', { hour: 'numeric', dayPeriod: 'short' });
const weekdays = ['sunday', 'monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday'] as const;

/** What people call a day, seen from today: "tomorrow", "Friday", "12 Mar". */
export function nameOfDay(day: Date) {
  const daysAhead = daysBetween(clock.today, day);
  if (daysAhead === -1) return t('yesterday');
  if (daysAhead === 0) return t('today');
  if (daysAhead === 1) return t('tomorrow');
  if (daysAhead > 0 && daysAhead < 7) return t(weekdays[day.getDay() as 0]);
  return texts.language === 'bn' ? inWords.format(day).replace(' ', '\u00a0') : showDay(day, 'd MMM');
}

/** A time as one says it in a sentence: "10:00 AM", "সকাল ১০টা", "বিকাল ৪:৩০টা". */
export function timeInWords(moment: Date) {
  if (texts.language !== 'bn') return showTime(moment);
  const [hour = '', part = ''] = spoken.format(moment).split(' ');
  const minutes = moment.getMinutes() && `:${String(moment.getMinutes()).padStart(2, '0')}`;
  return `${part.replace('রাত্রি', 'রাত')} ${hour}${digits(minutes || '')}টা`;
}
