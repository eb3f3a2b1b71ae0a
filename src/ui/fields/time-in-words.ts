import { digits, texts } from '#/ui/texts';

// Too slow to make for each time, and the device's own zone may change meanwhile.
const spoken = new Intl.DateTimeFormat('bn', { hour: 'numeric', dayPeriod: 'short', timeZone: 'UTC' });

/** "সকাল ১০টা", "বিকাল ৪:৩০টা". English has words only where AM and PM mislead: "12 noon", "12 midnight". */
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
