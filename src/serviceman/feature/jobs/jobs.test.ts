import { expect, test, vi } from 'vitest';

import { network } from '#/platform/network';
import { SmDashboardController } from '#/serviceman/feature/dashboard/sm-dashboard-controller';
import { WorkBooking } from '#/shared/job/work-booking';
import { servicemanApp } from '#/test-app';

import { at, day, wall } from '../../../../backend/clock';
import { jobPage } from './job';
import { SmBookingRequestController } from './sm-booking-request-controller';

test('a series stands in the lists by the dates that are his, and what is to be done comes in its order', async () => {
  const { backend, find } = await servicemanApp();
  const { accepted, completed } = find(SmBookingRequestController).lists;
  await Promise.all([accepted.load(), completed.load()]);

  const ahead = accepted.items ?? [];
  expect(new Set(ahead.map(({ booking }) => booking.bookingStatus))).toEqual(new Set(['accepted']));
  const times = ahead.map(({ booking }) => booking.serviceSchedule ?? '');
  expect(times).toEqual(times.toSorted());
  const date = ahead.find(({ isDate }) => isDate);
  expect(backend.state.bookings.get(date?.id ?? '')?.series_id).toBe(date?.booking.bookingId);
  expect(date && jobPage(date)).toBe(`/booking-details?sub_booking_id=${date?.id}`);
  expect(date?.booking).toMatchObject({ isRepeated: true, subCategory: { name: expect.any(String) } });
  expect(completed.items?.filter(({ isDate }) => isDate)).toHaveLength(2);
});

test('the day begins with what is under way, and ends with what nobody has done in days', async () => {
  const { backend, find } = await servicemanApp();
  const controller = find(SmDashboardController);
  await controller.load();
  const [first, second, ...rest] = controller.jobsAhead ?? [];
  expect([first, second].map((job) => job?.booking.bookingStatus)).toEqual(['ongoing', 'accepted']);
  const late = backend.state.bookings.get(second?.id ?? '');
  Object.assign(late ?? {}, { service_schedule: '2026-01-01 10:00:00' });
  await controller.load();
  expect(controller.jobsAhead?.map(({ id }) => id)).toEqual([first, ...rest, second].map((job) => job?.id));
});

test('the next job leads, however many there are after it', async () => {
  const { backend, find } = await servicemanApp();
  const { bookings, crmJobs } = backend.state;
  const controller = find(SmDashboardController);
  await controller.load();
  const [, next] = controller.jobsAhead ?? [];
  const [nextCrm] = controller.crmJobs.ahead ?? [];
  const [booking, job] = [bookings.get(next?.id ?? ''), crmJobs.get(nextCrm?.id ?? '')];
  if (!booking || !job) throw new Error('Nothing is ahead');
  const inAMonth = Date.now() + 30 * day;
  for (let each = 0; each < 60; each++) {
    const later = { id: `later ${each}`, created_at: at(inAMonth) };
    bookings.add({ ...booking, ...later, service_schedule: wall(inAMonth) });
    crmJobs.add({ ...job, ...later, scheduled_at: wall(inAMonth) });
  }
  const fresh = new SmDashboardController();
  await fresh.load();
  expect(fresh.jobsAhead?.[1]?.id).toBe(next?.id);
  expect(fresh.crmJobs.ahead?.[0]?.id).toBe(nextCrm?.id);
});

test('the next job, with whom to call there, shows without a network', async () => {
  const { find } = await servicemanApp();
  const before = find(SmDashboardController);
  await before.load();
  const ids = before.jobsAhead?.map(({ id }) => id) ?? [];
  const [next] = before.jobsAhead ?? [];
  const work = () => new WorkBooking(next?.isDate ? 'occurrence' : 'regular', next?.id ?? '');
  const known = work();
  await known.load();

  network.fetch = async () => {
    throw new TypeError('No network');
  };
  await vi.waitFor(async () => {
    const later = new SmDashboardController();
    const page = work();
    await Promise.all([later.load(), page.load()]);
    expect(later.jobsAhead?.map(({ id }) => id)).toEqual(ids);
    expect(later.dashboard.value?.topCards).toEqual(before.dashboard.value?.topCards);
    expect(page.booking?.customer?.phone).toBe(known.booking?.customer?.phone);
  });
});
