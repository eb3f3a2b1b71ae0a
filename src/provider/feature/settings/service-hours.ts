import { observable, observableRef } from 'mobx';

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

/** Whether and when the business works. */
export class ServiceHours {
  @observable accessor isServiceAvailable: boolean;
  /** Absent when what the server has is no time. */
  @observableRef accessor start: Date | undefined;
  @observableRef accessor end: Date | undefined;
  @observableRef accessor weekends: readonly Weekday[];

  constructor({ serviceAvailability = false, timeSchedule = {}, weekends = [] }: ServiceAvailability) {
    this.isServiceAvailable = serviceAvailability;
    this.start = readTimeOfDay(timeSchedule.startTime ?? '00:00');
    this.end = readTimeOfDay(timeSchedule.endTime ?? '00:00');
    this.weekends = daysList.filter((day) => weekends.includes(day));
  }

  toggleDay(day: Weekday, isOff: boolean) {
    this.weekends = daysList.filter((one) => (one === day ? isOff : this.weekends.includes(one)));
  }

  problemOf(time: 'start' | 'end') {
    return this[time] ? undefined : t('needed_here');
  }

  get isComplete() {
    return Boolean(this.start && this.end);
  }

  get content() {
    const write = (time: Date | undefined) => time && writeDate(time, 'HH:mm');
    return {
      service_availability: this.isServiceAvailable ? '1' : '0',
      start_time: write(this.start),
      end_time: write(this.end),
      weekends: this.weekends,
    };
  }
}
