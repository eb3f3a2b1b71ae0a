import { clock } from '#/platform/clock';
import { pickDay } from '#/ui/fields/date-field';
import { pickTime } from '#/ui/fields/time-field';

interface Question {
  title: string;
  value?: Date | undefined;
}

/** Asks for a day, then for a time. If the user closes the time picker, the time stays as it was. */
export async function pickCrmTime({ title, value = clock.now }: Question) {
  const year = clock.now.getFullYear();
  const day = await pickDay({ title, value, from: new Date(year - 3, 0, 1), to: new Date(year + 3, 0, 1) });
  if (!day) return undefined;
  const time = (await pickTime({ title, value })) ?? value;
  return new Date(day.getFullYear(), day.getMonth(), day.getDate(), time.getHours(), time.getMinutes());
}
