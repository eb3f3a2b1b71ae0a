/*
 * Checks the job lists and the dashboard's order together with a test backend. The first test
 * looks at the visits of repeated bookings, the second gives `orderJobs` hand-made jobs at a fixed
 * time. The last two compare what a new dashboard controller shows with an earlier one, once after
 * many jobs were added and once with the network cut off.
 */
import { afterEach, expect, test, vi } from 'vitest';

import { network } from '#/platform/network';
import { type AnyJob, isBooking, orderJobs } from '#/serviceman/feature/dashboard/any-job';
import { SmDashboardController } from '#/serviceman/feature/dashboard/sm-dashboard-controller';
import { BookingDetailsContent } from '#/shared/booking/booking-model';
import { CrmJob } from '#/shared/crm/crm-models';
import { WorkBooking } from '#/shared/job/work-booking';
import { servicemanApp } from '#/test-app';

import { at, day, wall } from '../../../../backend/clock';
import { type Job, jobPage } from './job';
import { SmBookingRequestController } from './sm-booking-request-controller';

/**
 * Takes undefined as an empty list, because `jobsAhead` is undefined until the jobs have loaded.
 */
const idsOf = (jobs: readonly AnyJob[] = []) => jobs.map(({ id }) => id);

// Runs after a failed test too, so that the fixed date can't reach the tests that count from
// `Date.now()`.
afterEach(() => {
  vi.useRealTimers();
});

test('a series stands in the lists by the dates that are his, and what is to be done comes in its order', async () => {
  const { backend, find } = await servicemanApp();
  const { accepted, completed } = find(SmBookingRequestController).lists;
  await Promise.all([accepted.load(), completed.load()]);

  const ahead = accepted.items ?? [];
  expect(new Set(ahead.map(({ booking }) => booking.bookingStatus))).toEqual(new Set(['accepted']));
  const times = ahead.map(({ booking }) => booking.serviceSchedule ?? '');
  // The times begin with the year and have fixed widths, so sorting them as text is sorting by
  // time.
  expect(times).toEqual(times.toSorted());
  const date = ahead.find(({ isDate }) => isDate);
  expect(backend.state.bookings.get(date?.id ?? '')?.series_id).toBe(date?.booking.bookingId);
  // This line also fails if the list has no visit at all, since undefined is no address.
  expect(date && jobPage(date)).toBe(`/booking-details?sub_booking_id=${date?.id}`);
  // Both fields are taken from the repeated booking by `jobsIn`, not from the visit.
  expect(date?.booking).toMatchObject({ isRepeated: true, subCategory: { name: expect.any(String) } });
  expect(completed.items?.filter(({ isDate }) => isDate)).toHaveLength(2);
});

test('the day begins with what is under way, then comes the next job of either kind, and earlier days stand apart', async () => {
  await servicemanApp();
  // Only `Date` is replaced. Real timers go on, so nothing that waits for one gets stuck.
  vi.useFakeTimers({ now: new Date('2027-03-05 13:00'), toFake: ['Date'] });
  // The jobs are read from the server's field names, as in the app. `updated_at` matters only for
  // jobs under way, so the others leave it empty.
  const booking = (id: string, booking_status: string, service_schedule: string, updated_at = ''): Job => ({
    id,
    isDate: false,
    booking: BookingDetailsContent.fromJson({ booking_status, service_schedule, updated_at }),
  });
  const direct = (id: string, status: string, scheduled_at: string, created_at = '') =>
    CrmJob.fromJson({ id, status, scheduled_at, status_logs: [{ status, created_at }] });
  // Due yesterday, but its status changed this morning, less than twelve hours before the fixed
  // time. It therefore counts as being worked on.
  const begunLate = booking('begun late', 'ongoing', '2027-03-04 09:00:00', '2027-03-05T06:00:00.000000Z');
  const { ahead, leftOver } = orderJobs([
    booking('half past two', 'accepted', '2027-03-05 14:30:00'),
    booking('never ended', 'ongoing', '2027-03-01 09:00:00', '2027-03-01T03:05:00.000000Z'),
    booking('missed', 'accepted', '2027-03-04 09:00:00'),
    begunLate,
    direct('two', 'pending', '2027-03-05 14:00:00'),
    direct('on the way', 'on_the_way', '2027-03-05 13:30:00', '2027-03-05T06:50:00.000000Z'),
    booking('paid since', 'ongoing', '2027-03-05 10:00:00', '2027-03-05T06:55:00.000000Z'),
    direct('never ended either', 'ongoing', '2027-03-03 10:00:00', '2027-03-03T04:00:00.000000Z'),
  ]);
  // By due time, the last job at work is "on the way" at 13:30, so it leads. "paid since" changed
  // its status five minutes later but is due at 10:00, which shows that the due time decides. It
  // stays ahead because it is of today.
  expect(idsOf(ahead)).toEqual(['on the way', 'paid since', 'two', 'half past two']);
  // "begun late" is at work too but not the current job, so its date puts it here. It is due at
  // the same time as "missed" and follows it because sorting keeps the given order.
  expect(idsOf(leftOver)).toEqual(['never ended', 'never ended either', 'missed', 'begun late']);
  // With no later job under way, the same job becomes the current one and is no longer left over.
  expect(idsOf(orderJobs([begunLate]).ahead)).toEqual(['begun late']);
});

test('the next job leads, however many there are after it', async () => {
  const { backend, find } = await servicemanApp();
  const { bookings, crmJobs } = backend.state;
  const controller = find(SmDashboardController);
  await controller.load();
  const { ahead = [] } = controller.jobsAhead ?? {};
  const [booking, job] = [
    bookings.get(ahead.find(isBooking)?.id ?? ''),
    crmJobs.get(ahead.find((one) => !isBooking(one))?.id ?? ''),
  ];
  // Stops the test if the backend has no job of either kind. Otherwise two empty lists would be
  // equal and prove nothing.
  if (!booking || !job) throw new Error('Nothing is ahead');
  const inAMonth = Date.now() + 30 * day;
  // Adds 60 copies of each kind, due in a month, with ids of their own. `JobList` gives out no
  // jobs while further pages are missing, so the order has to hold over all the pages.
  for (let each = 0; each < 60; each++) {
    const later = { id: `later ${each}`, created_at: at(inAMonth) };
    bookings.add({ ...booking, ...later, booking_status: 'accepted', service_schedule: wall(inAMonth) });
    crmJobs.add({ ...job, ...later, status: 'pending', scheduled_at: wall(inAMonth) });
  }
  const fresh = new SmDashboardController();
  await fresh.load();
  // Only as many jobs as there were before are compared, as the copies must all come after them.
  expect(idsOf(fresh.jobsAhead?.ahead).slice(0, ahead.length)).toEqual(idsOf(ahead));
});

test('the next job, with whom to call there, shows without a network', async () => {
  const { find } = await servicemanApp();
  const before = find(SmDashboardController);
  await before.load();
  const next = before.jobsAhead?.ahead.find(isBooking);
  const work = () => new WorkBooking(next?.isDate ? 'occurrence' : 'regular', next?.id ?? '');
  // Loads the details once while the network works, as opening the dashboard would do for the next
  // booking.
  const known = work();
  await known.load();

  // `fetch` rejects with a `TypeError` when there is no connection, so the replacement does the
  // same.
  network.fetch = async () => {
    throw new TypeError('No network');
  };
  // Each attempt makes a new controller and a new `WorkBooking`, which have no figures or details
  // yet and can't get them from the network. The block is repeated until its expectations hold or
  // the time is up.
  await vi.waitFor(async () => {
    const later = new SmDashboardController();
    const page = work();
    await Promise.all([later.load(), page.load()]);
    expect(idsOf(later.jobsAhead?.ahead)).toEqual(idsOf(before.jobsAhead?.ahead));
    expect(later.dashboard.value?.topCards).toEqual(before.dashboard.value?.topCards);
    expect(page.booking?.customer?.phone).toBe(known.booking?.customer?.phone);
  });
});
