import { dateInWords } from '#/shared/time/name-of-day';
import { readWallClock } from '#/shared/time/read';
import { t } from '#/ui/texts';

import type { BookingDetailsContent } from './booking-model';

/** Asks whether one date of a series shall be cancelled: its menu stands in a list of them. */
export function cancelDateQuestion({ serviceSchedule }: Pick<BookingDetailsContent, 'serviceSchedule'>) {
  const day = readWallClock(serviceSchedule);
  return t('are_you_sure_to_cancel_this_booking', { date: day ? dateInWords(day) : '' });
}
