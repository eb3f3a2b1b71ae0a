import { observable, observableRef } from 'mobx';

import { configuration } from '#/customer/api/configuration';
import { clock } from '#/platform/clock';
import type { ProviderData } from '#/shared/provider/provider-model';
import { many, oneOf, record, text } from '#/shared/records/record';
import type { DateRange } from '#/shared/time/calendar';
import { daysList } from '#/shared/time/calendar';
import { readWallClock } from '#/shared/time/read';
import { showDayAndTime } from '#/shared/time/show';
import { writeWallClock } from '#/shared/time/write';
import { t } from '#/ui/texts';

import { datesOf, isOver, type RepeatBookingType, repeatBookingTypes } from './repeat-dates';

/** As soon as possible, or at a moment. */
export type ScheduleTime = 'asap' | Date;

const minute = 60_000;
const hour = 60 * minute;

const Kept = record({
  serviceType: oneOf('regular', 'repeat'),
  time: text,
  repeatType: oneOf(...repeatBookingTypes),
  range: many(text),
  weekdays: many(oneOf(...daysList)),
  repeatTime: text,
  dates: many(text),
});

const write = (date: Date | undefined) => date && writeWallClock(date);

/** When one booking or post is wanted: once, or repeatedly. */
export class ScheduleController {
  @observable accessor serviceType: 'regular' | 'repeat' = 'regular';
  @observableRef private accessor picked: ScheduleTime | undefined;
  @observable accessor repeatType: RepeatBookingType = 'daily';
  @observableRef accessor range: DateRange | undefined;
  @observableRef accessor weekdays: readonly (typeof daysList)[number][] = [];
  @observableRef accessor time: Date | undefined;
  @observableRef accessor dates: readonly Date[] = [];

  /** Of a booking that is done once. Read anew each time: right after a start it isn't known what the business offers. */
  get scheduleTime() {
    return this.picked ?? (configuration().instantBooking ? 'asap' : undefined);
  }

  set scheduleTime(time: ScheduleTime | undefined) {
    this.picked = time;
  }

  /** Another kind of repetition begins with nothing picked. */
  updateSelectedRepeatBookingType(type: RepeatBookingType) {
    this.repeatType = type;
    this.range = undefined;
    this.weekdays = [];
    this.time = undefined;
    this.dates = [];
  }

  updateSelectedServiceType(type: 'regular' | 'repeat') {
    this.updateSelectedRepeatBookingType('daily');
    this.serviceType = type;
  }

  get isRepeat() {
    return this.serviceType === 'repeat';
  }

  /** All times at which the service is to be done. */
  get moments(): readonly Date[] {
    const { isRepeat, repeatType: type, range, weekdays, time, dates, scheduleTime } = this;
    if (isRepeat) return datesOf({ type, range, weekdays, time, dates });
    return scheduleTime instanceof Date ? [scheduleTime] : [];
  }

  /** For how many days the booking is paid. */
  get scheduleDaysCount() {
    return this.isRepeat ? this.moments.length : 1;
  }

  /** As the server takes it. "As soon as possible" counts from the moment at which it is sent. */
  get scheduleText() {
    const first = this.scheduleTime === 'asap' && !this.isRepeat ? soon() : this.moments[0];
    return write(first);
  }

  toJson() {
    const { serviceType, picked, repeatType, range, weekdays, time, dates } = this;
    return Kept.toJson({
      serviceType,
      time: picked === 'asap' ? picked : write(picked),
      repeatType,
      range: range && [writeWallClock(range.start), writeWallClock(range.end)],
      weekdays,
      repeatTime: write(time),
      dates: dates.map(writeWallClock),
    });
  }

  /** Takes up what was picked before the app started anew. */
  restore(json: unknown) {
    const kept = Kept.fromJson(json);
    const [start, end] = (kept.range ?? []).map(readWallClock);
    this.serviceType = kept.serviceType ?? 'regular';
    this.scheduleTime = kept.time === 'asap' ? kept.time : readWallClock(kept.time);
    this.repeatType = kept.repeatType ?? 'daily';
    this.range = start && end && { start, end };
    this.weekdays = kept.weekdays ?? [];
    this.time = readWallClock(kept.repeatTime);
    this.dates = (kept.dates ?? []).map(readWallClock).filter((date) => date !== undefined);
  }
}

/**
 * What of a schedule holds also when the customer comes from the cart anew: a single time that is still to come, and a
 * series, finished or not, only where the app was ended in the midst of it.
 */
export function timeStillWanted(schedule: unknown, { wasEnded }: { wasEnded: boolean }) {
  const before = new ScheduleController();
  before.restore(schedule);
  const { isRepeat, moments } = before;
  const holds = isRepeat
    ? wasEnded && moments.every((moment) => moment >= clock.today)
    : moments.some((moment) => !isOver(moment));
  return holds ? schedule : undefined;
}

const soon = () => new Date(clock.now.getTime() + 2 * minute);

/** Why nothing can be booked for a later time, with this provider if one is chosen. */
export function whyOnlyNow(provider?: ProviderData) {
  if (configuration().scheduleBooking === false) return t('schedule_booking_currently_unavailable');
  return provider?.scheduleBookingEligibility === false
    ? t('schedule_booking_currently_unavailable_for_this_provider')
    : undefined;
}

interface TimeRule {
  now?: Date;
  /** Only what is over is refused, not what is too soon. */
  mayBeNear?: boolean;
}

/** Why a time that the customer picked won't do. */
export function timeProblem(moment: Date, { now = clock.now, mayBeNear = false }: TimeRule = {}) {
  if (isOver(moment, now)) return t('selected_time_cannot_earlier');
  const { scheduleBookingTimeRestriction, advancedBooking } = configuration();
  const { advancedBookingRestrictionValue: value = 0, advancedBookingRestrictionType: unit } =
    advancedBooking ?? {};
  const notice = value * ({ day: 24 * hour, hour }[unit ?? ''] ?? 0);
  const isSoon = isOver(new Date(moment.getTime() - notice), now);
  if (mayBeNear || !scheduleBookingTimeRestriction || !isSoon) return undefined;
  // The next full minute, which can still be picked a minute later.
  const earliest = Math.ceil(now.getTime() / minute) * minute + notice;
  return t('you_can_not_select_schedule_before', { time: showDayAndTime(new Date(earliest)) });
}
