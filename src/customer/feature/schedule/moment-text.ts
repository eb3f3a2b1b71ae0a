import { showTime } from '#/shared/time/show';
import { dayText } from '#/ui/date-field';
import { digits } from '#/ui/texts';

/** "৫ মার্চ ২০২৭, ০২:১৫ PM" */
export const momentText = (moment: Date) => `${dayText(moment)}, ${digits(showTime(moment))}`;
