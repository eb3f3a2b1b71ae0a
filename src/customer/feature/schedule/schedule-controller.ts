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

/** As soon as possible, or at a moment. */
export type ScheduleTime = 'asap' | Date;

const minute = 60_000;
const hour = 60 * minute;

/** Times as the wall clock shows them: from a `Date`, a phone that has changed its zone would read another hour. */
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

/** When one booking or post is wanted: once, or repeatedly. */
export class ScheduleController {
  @observableRef private accessor picked: Picked = {};

  private pick(change: Partial<Picked>) {
    this.picked = { ...this.picked, ...change };
  }

  get serviceType() {
    return this.picked.serviceType ?? 'regular';
  }

  /** Of a booking that is done once. Read anew each time: right after a start it isn't known what the business offers. */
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

  /** Of each day of a series, but for single dates. */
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

  /** Another kind of repetition begins with nothing picked. */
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
    return Picked.toJson(this.picked);
  }

  /** Takes up what was picked before the app started anew. */
  restore(json: unknown) {
    this.picked = Picked.fromJson(json);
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
