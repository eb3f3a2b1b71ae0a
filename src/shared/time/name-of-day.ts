import { t } from '#/ui/texts';

import { daysBetween } from './calendar';
import { showDay } from './show';

const weekdays = ['sunday', 'monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday'] as const;

/** What people call a day, seen from today: "tomorrow", "Friday", "12 Mar". */
export function nameOfDay(day: Date) {
  const daysAhead = daysBetween(new Date(), day);
  if (daysAhead === 0) return t('today');
  if (daysAhead === 1) return t('tomorrow');
  return daysAhead > 0 && daysAhead < 7 ? t(weekdays[day.getDay() as 0]) : showDay(day, 'd MMM');
}
