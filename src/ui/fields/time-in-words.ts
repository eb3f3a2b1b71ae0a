import { digits, texts } from '#/ui/texts';

// Created only once, because formatters are slow to create. It uses UTC, because a formatter keeps its time
// zone when the device's changes.
const spoken = new Intl.DateTimeFormat('bn', { hour: 'numeric', dayPeriod: 'short', timeZone: 'UTC' });

/**
 * Returns a time such as "সকাল ১০টা" or "বিকাল ৪:৩০টা". In English, returns only "12 noon" and "12 midnight",
 * where AM and PM mislead, and `undefined` for all other times.
 */
export function timeInWords(moment: Date) {
  const minutes = moment.getMinutes();
  if (texts.language !== 'bn') {
    const isTwelve = moment.getHours() % 12 === 0 && minutes === 0;
    return isTwelve ? `12\u00a0${moment.getHours() === 0 ? 'midnight' : 'noon'}` : undefined;
  }
  const [hour = '', part = ''] = spoken.format(Date.UTC(2000, 0, 1, moment.getHours())).split(' ');
  const past = minutes ? digits(`:${String(minutes).padStart(2, '0')}`) : '';
  return `${part.replace('রাত্রি', 'রাত')} ${hour}${past}টা`;
}
