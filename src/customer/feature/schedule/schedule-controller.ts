import { observableRef } from 'mobx';

import { configuration } from '#/customer/api/configuration';
import { clock } from '#/platform/clock';
import type { ProviderData } from '#/shared/provider/provider-model';
import { many, type Of, oneOf, record, text } from '#/shared/records/record';
import type { DateRange } from '#/shared/time/calendar';
import { daysList, type Weekday } from '#/shared/time/calendar';
import { readWallClock } from '#/shared/time/read';
import { showDayAndTime } from '#/shared/time/show';
import { writeWallClock } from '#/shared/time/write';
import { t } from '#/ui/texts';

import { datesOf, isOver, type RepeatBookingType, repeatBookingTypes } from './repeat-dates';

export type ScheduleTime = 'asap' | Date;

const minute = 60_000;
const hour = 60 * minute;

/**
 * The customer's choices as they are stored. Times are texts with the local time in Dhaka: a `Date` would
 * show another hour if the phone's time zone changes.
 */
const Picked = record({
  serviceType: oneOf('regular', 'repeat'),
  time: text,
  repeatType: oneOf(...repeatBookingTypes),
  range: many(text),
  weekdays: many(oneOf(...daysList)),
  repeatTime: text,
  dates: many(text),
});
type Picked = Of<typeof Picked>;

const write = (date: Date | undefined) => date && writeWallClock(date);

/** The time of one booking or job post, or the times of all visits of a repeated booking. */
export class ScheduleController {
  @observableRef private accessor picked: Picked = {};

  private pick(change: Partial<Picked>) {
    this.picked = { ...this.picked, ...change };
  }

  get serviceType() {
    return this.picked.serviceType ?? 'regular';
  }

  /**
   * Time of a booking that isn't repeated. Only the customer's choice is stored, because the default depends
   * on the configuration, which may still be loading.
   */
  get scheduleTime(): ScheduleTime | undefined {
    const { time } = this.picked;
    return time === 'asap'
      ? time
      : (readWallClock(time) ?? (configuration().instantBooking ? 'asap' : undefined));
  }

  set scheduleTime(time: ScheduleTime | undefined) {
    this.pick({ time: time === 'asap' ? time : write(time) });
  }

  get repeatType() {
    return this.picked.repeatType ?? 'daily';
  }

  get range(): DateRange | undefined {
    const [start, end] = (this.picked.range ?? []).map(readWallClock);
    return start && end && { start, end };
  }

  set range(range: DateRange | undefined) {
    this.pick({ range: range && [writeWallClock(range.start), writeWallClock(range.end)] });
  }

  get weekdays(): readonly Weekday[] {
    return this.picked.weekdays ?? [];
  }

  set weekdays(weekdays: readonly Weekday[]) {
    this.pick({ weekdays });
  }

  /** Time of day of the visits in a series, except for those in `dates`, which have their own times. */
  get time(): Date | undefined {
    return readWallClock(this.picked.repeatTime);
  }

  set time(time: Date | undefined) {
    this.pick({ repeatTime: write(time) });
  }

  get dates(): readonly Date[] {
    return (this.picked.dates ?? []).map(readWallClock).filter((date) => date !== undefined);
  }

  set dates(dates: readonly Date[]) {
    this.pick({ dates: dates.map(writeWallClock) });
  }

  /** Changes how the series repeats, such as "weekly", and clears the chosen dates. */
  updateSelectedRepeatBookingType(repeatType: RepeatBookingType) {
    const { serviceType, time } = this.picked;
    this.picked = { serviceType, time, repeatType };
  }

  updateSelectedServiceType(serviceType: 'regular' | 'repeat') {
    this.picked = { serviceType, time: this.picked.time };
  }

  get isRepeat() {
    return this.serviceType === 'repeat';
  }

  /** Times of all visits of the booking. Empty for "as soon as possible". */
  get moments(): readonly Date[] {
    const { isRepeat, repeatType: type, range, weekdays, time, dates, scheduleTime } = this;
    if (isRepeat) return datesOf({ type, range, weekdays, time, dates });
    return scheduleTime instanceof Date ? [scheduleTime] : [];
  }

  /** Number of visits that the customer pays for. */
  get scheduleDaysCount() {
    return this.isRepeat ? this.moments.length : 1;
  }

  /**
   * Time of the first visit in the server's format. "As soon as possible" is sent as two minutes from now.
   */
  get scheduleText() {
    const first = this.scheduleTime === 'asap' && !this.isRepeat ? soon() : this.moments[0];
    return write(first);
  }

  toJson() {
    return Picked.toJson(this.picked);
  }

  restore(json: unknown) {
    this.picked = Picked.fromJson(json);
  }
}

/**
 * Returns the stored schedule if a new checkout can still use it. Dates of a repeated booking are only reused
 * after a restart of the app (`wasEnded`), which may have interrupted the earlier checkout.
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

/**
 * Returns a message if only "as soon as possible" can be booked, in general or with this provider, or else
 * undefined.
 */
export function whyOnlyNow(provider?: ProviderData) {
  if (configuration().scheduleBooking === false) return t('schedule_booking_currently_unavailable');
  return provider?.scheduleBookingEligibility === false
    ? t('schedule_booking_currently_unavailable_for_this_provider')
    : undefined;
}

interface TimeRule {
  now?: Date;
  /** Whether to accept a time with too little notice. A time that is over is always refused. */
  mayBeNear?: boolean;
}

/** Returns a message if the customer can't book this time, or else undefined. */
export function timeProblem(moment: Date, { now = clock.now, mayBeNear = false }: TimeRule = {}) {
  if (isOver(moment, now)) return t('selected_time_cannot_earlier');
  const { scheduleBookingTimeRestriction, advancedBooking } = configuration();
  const { advancedBookingRestrictionValue: value = 0, advancedBookingRestrictionType: unit } =
    advancedBooking ?? {};
  const notice = value * ({ day: 24 * hour, hour }[unit ?? ''] ?? 0);
  const isSoon = isOver(new Date(moment.getTime() - notice), now);
  if (mayBeNear || !scheduleBookingTimeRestriction || !isSoon) return undefined;
  // The message names the earliest possible time. Round it up to the next full minute, or it would already be
  // refused when the customer chooses it a moment later.
  const earliest = Math.ceil(now.getTime() / minute) * minute + notice;
  return t('you_can_not_select_schedule_before', { time: showDayAndTime(new Date(earliest)) });
}
