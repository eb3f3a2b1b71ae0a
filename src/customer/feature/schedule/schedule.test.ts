/*
 * Checks how a schedule turns the customer's choices into visit times, and which times it refuses.
 * The first tests pass a fixed `now` to the date functions, so their results don't depend on the
 * day they run. The later ones start the app with certain settings and use the controller,
 * including storing, restoring and changes of the time zone.
 */
import { expect, test, vi } from 'vitest';

import { addDays } from '#/shared/time/calendar';
import { writeWallClock } from '#/shared/time/write';
import { asRead, customerApp } from '#/test-app';

import { Backend } from '../../../../backend/backend';
import { wall } from '../../../../backend/clock';
import { datesOf, timeToCome } from './repeat-dates';
import { ScheduleController, timeProblem } from './schedule-controller';

// A Friday.
const now = new Date(2027, 0, 1, 10, 30, 20);
/**
 * Days past the end of January run on into February: `day(32)` is 1 February.
 */
const day = (date: number, hour = 0, minutes = 0) => new Date(2027, 0, date, hour, minutes);
const nothing = { range: undefined, weekdays: [], time: undefined, dates: [] };
/**
 * Both ends count, so these are 14 days, with each weekday twice.
 */
const twoWeeks = { start: day(4), end: day(17) };

test.each([
  [
    'every day of a range',
    { type: 'daily', range: { start: day(30), end: day(32) } },
    ['01-30', '01-31', '02-01'],
  ],
  ['daily without a range', { type: 'daily' }, []],
  [
    'weekdays within a range',
    { type: 'weekly', range: twoWeeks, weekdays: ['tuesday', 'thursday'] },
    ['01-05', '01-07', '01-12', '01-14'],
  ],
  ['weekdays of the coming week', { type: 'weekly', weekdays: ['saturday', 'friday'] }, ['01-01', '01-02']],
  ['a weekday whose hour is over', { type: 'weekly', weekdays: ['friday'], time: day(1, 9) }, ['01-08']],
  ['the running minute', { type: 'weekly', weekdays: ['friday'], time: day(1, 10, 30) }, ['01-01']],
  [
    'every week, from the next one where its hour is over',
    { type: 'weekly', range: { start: day(1), end: day(15) }, weekdays: ['friday'], time: day(1, 9) },
    ['01-08', '01-15'],
  ],
  ['single dates in their order', { type: 'custom', dates: [day(9, 8), day(3, 17)] }, ['01-03', '01-09']],
] as const)('a service is repeated on %s', (_, repetition, dates) => {
  const found = datesOf({ ...nothing, ...repetition }, now);
  // Keeps only month and day, such as "01-05" from "2027-01-05 00:00:00".
  expect(found.map((date) => writeWallClock(date).slice(5, 10))).toEqual(dates);
});

// Only the first pick is over at 10:30, so it moves to the hour three hours later, 13:00. The
// other two stay as they are.
test.each([
  ['this morning', day(1, 9), 13, 0],
  ['this evening', day(1, 19), 19, 0],
  ['tomorrow morning', day(2, 9), 9, 0],
])('a pick for %s begins at a time that is still to come', (_, wanted, hour, minutes) => {
  const moment = timeToCome(wanted, wanted, now);
  expect([moment.getDate(), moment.getHours(), moment.getMinutes()]).toEqual([
    wanted.getDate(),
    hour,
    minutes,
  ]);
  // At 23:20, three hours later would be the next day. The result stays on the wanted day, at its
  // last minute.
  const late = timeToCome(day(1), wanted, new Date(2027, 0, 1, 23, 20));
  expect([late.getDate(), late.getHours(), late.getMinutes()]).toEqual([1, 23, 59]);
});

test('a time can be too near, and is never over', async () => {
  const advanced_booking = {
    advanced_booking_restriction_type: 'day',
    advanced_booking_restriction_value: 2,
  };
  await customerApp({ settings: { schedule_booking_time_restriction: 1, advanced_booking } });
  const hoursAhead = (hours: number) => new Date(now.getTime() + hours * 3_600_000);
  // Two days of notice from 10:30:20 end at 10:30:20 on 3 January, which the message rounds up to
  // 10:31.
  expect(asRead(timeProblem(hoursAhead(47), { now }))).toContain('3 Jan, 2027, 10:31 AM');
  // The time in the message can still be chosen a minute later.
  const later = new Date(now.getTime() + 60_000);
  expect(timeProblem(day(3, 10, 31), { now: later })).toBeUndefined();
  expect(timeProblem(hoursAhead(49), { now })).toBeUndefined();
  expect(timeProblem(hoursAhead(-1), { now })).toBeTruthy();
});

test('a schedule outlives a reload, and "soon" means soon after it was sent', async () => {
  await customerApp({ settings: { instant_booking: 1 } });
  const schedule = new ScheduleController();
  // Texts in this format sort by time, so 1 means that the schedule's text is later than now.
  expect(schedule.scheduleText?.localeCompare(writeWallClock(new Date()))).toBe(1);
  schedule.updateSelectedServiceType('repeat');
  schedule.updateSelectedRepeatBookingType('weekly');
  const ahead = { start: addDays(new Date(), 1), end: addDays(new Date(), 14) };
  // Set after the two updates above, because each of them discards the repetition chosen before.
  // The range starts tomorrow, so no visit can be over, and its 14 days contain two Tuesdays
  // whatever the day of the test.
  Object.assign(schedule, { weekdays: ['tuesday'], range: ahead, time: day(1, 9) });

  const restored = new ScheduleController();
  restored.restore(JSON.parse(JSON.stringify(schedule.toJson())));
  expect(restored.moments).toHaveLength(2);
  expect(restored.moments).toEqual(schedule.moments);
  // Going back to a single booking drops the series. No time was chosen for it, so the default of
  // the settings applies.
  restored.updateSelectedServiceType('regular');
  expect([restored.scheduleDaysCount, restored.scheduleTime]).toEqual([1, 'asap']);
});

test.each(['regular', 'repeat'] as const)(
  'a %s time stays as read when the phone changes its zone',
  async (type) => {
    await customerApp();
    const schedule = new ScheduleController();
    schedule.updateSelectedServiceType(type);
    Object.assign(schedule, { scheduleTime: day(4, 10), range: twoWeeks, time: day(1, 10) });
    vi.stubEnv('TZ', 'Asia/Dubai');
    // Both getters calculate when they are read, so they must be read before the zone is restored.
    const { scheduleText, scheduleDaysCount } = schedule;
    vi.unstubAllEnvs();
    expect([scheduleText, scheduleDaysCount]).toEqual(['2027-01-04 10:00:00', type === 'repeat' ? 14 : 1]);
  },
);

test.each([
  ['Asia/Dhaka', 2],
  ['America/New_York', -2],
  ['Asia/Kuala_Lumpur', 0],
])(
  '"as soon as possible" is now in Dhaka, from a phone in %s whose clock is %i days fast',
  async (zone, fast) => {
    const days = fast * 86_400_000;
    // Takes the phone's error off again: once the faked date is two days ahead, the backend still
    // has the real time.
    const backend = new Backend({ now: () => Date.now() - days });
    vi.stubEnv('TZ', zone);
    // Fakes only the date. Timers stay real, so that starting the app can still wait for them.
    vi.useFakeTimers({ now: Date.now() + days, toFake: ['Date'] });
    await customerApp({ backend, settings: { instant_booking: 1 } });
    const { scheduleText = '' } = new ScheduleController();
    vi.unstubAllEnvs();
    // The text should be two minutes ahead. A minute on either side is accepted, since seconds are
    // cut off and time passes during the test.
    expect([1, 2, 3].map((minutes) => wall(backend.now() + minutes * 60_000).slice(0, 16))).toContain(
      scheduleText.slice(0, 16),
    );
  },
);
