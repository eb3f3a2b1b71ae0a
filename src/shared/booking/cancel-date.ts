import { dateInWords } from '#/shared/time/name-of-day';
import { readWallClock } from '#/shared/time/read';
import { t } from '#/ui/texts';

import type { BookingDetailsContent } from './booking-model';

/**
 * Returns the question to ask before a visit of a repeated booking is cancelled. It names the day, so that
 * the user notices a wrong choice.
 */
export function cancelDateQuestion({ serviceSchedule }: Pick<BookingDetailsContent, 'serviceSchedule'>) {
  const day = readWallClock(serviceSchedule);
  return t('are_you_sure_to_cancel_this_booking', { date: day ? dateInWords(day) : '' });
}
