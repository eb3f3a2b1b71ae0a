/*
 * Turns the stored service hours into form values and those values into the fields of the update
 * request. Missing data gets defaults on the way in, and the days off are always kept in the order
 * of daysList. That fixed order matters when saved and sent content are compared as text.
 */
import { Fields } from '#/shared/form/fields';
import { TimeSchedule } from '#/shared/provider/provider-model';
import { flag, many, type Of, one, record, text } from '#/shared/records/record';
import { daysList, type Weekday } from '#/shared/time/calendar';
import { readTimeOfDay } from '#/shared/time/read';
import { writeDate } from '#/shared/time/write';
import { t } from '#/ui/texts';

export const ServiceAvailability = record({
  serviceAvailability: flag,
  timeSchedule: one(TimeSchedule),
  weekends: many(text),
});
export type ServiceAvailability = Of<typeof ServiceAvailability>;

/** Returns a time such as "09:30", or an empty string if the stored text isn't a time. */
const timeOf = (text = '00:00') => {
  // A missing time arrives here as "00:00" and so counts as filled in. Text that can't be read
  // becomes empty, which problemOf then reports.
  const time = readTimeOfDay(text);
  return time ? writeDate(time, 'HH:mm') : '';
};

function begin({ serviceAvailability = false, timeSchedule = {}, weekends = [] }: ServiceAvailability) {
  return {
    takesBookings: serviceAvailability,
    start: timeOf(timeSchedule.startTime),
    end: timeOf(timeSchedule.endTime),
    weekends: daysList.filter((day) => weekends.includes(day)) as readonly Weekday[],
  };
}

/** Form for the working hours and days off, and whether the business takes bookings at all. */
export class ServiceHours extends Fields<ReturnType<typeof begin>> {
  constructor(stored: ServiceAvailability) {
    super(begin(stored));
  }

  toggleDay(day: Weekday, isOff: boolean) {
    const { weekends } = this.values;
    // Goes through the whole week instead of adding to the list, so a day can't occur twice, and
    // the order stays the same whichever day is ticked first.
    this.write({ weekends: daysList.filter((one) => (one === day ? isOff : weekends.includes(one))) });
  }

  problemOf(time: 'start' | 'end') {
    return this.values[time] ? undefined : t('needed_here');
  }

  get isComplete() {
    return Boolean(this.values.start && this.values.end);
  }

  get content() {
    const { takesBookings, start, end, weekends } = this.values;
    return {
      service_availability: takesBookings ? '1' : '0',
      start_time: start,
      end_time: end,
      weekends,
    };
  }
}
