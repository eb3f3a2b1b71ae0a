/*
 * Checks the order of events from historyOf and whose name each one carries, including a booking
 * without any status yet.
 */
import { expect, test } from 'vitest';

import { BookingDetailsContent } from './booking-model';
import { historyOf } from './history';

const by = (user_type: string, first_name = '') => ({ user: { user_type, first_name } });
/**
 * The status doubles as the creation time, so the expected rows can tell events apart by `at`.
 */
const status = (booking_status: string, who: object) => ({
  booking_status,
  created_at: booking_status,
  ...who,
});
const moved = (schedule: string, who: object) => ({ schedule, created_at: schedule, ...who });

test('each change names who made it, and new times stand behind the first answer', () => {
  // The first schedule entry stands for the order itself. Kamal, a provider-admin, appears under
  // the company's name, while the serviceman Rafiq keeps his own.
  const booking = BookingDetailsContent.fromJson({
    customer: { first_name: 'Nusrat', last_name: 'Jahan' },
    provider: { company_name: 'Jhokjhoke' },
    schedule_histories: [moved('first', by('customer')), moved('later', by('customer', 'Nusrat'))],
    status_histories: [
      status('accepted', by('provider-admin', 'Kamal')),
      status('ongoing', by('provider-serviceman', 'Rafiq')),
    ],
  });
  expect(historyOf(booking).map(({ kind, at, name }) => [kind, at, name])).toEqual([
    ['placed', 'first', 'Nusrat Jahan'],
    ['status', 'accepted', 'Jhokjhoke'],
    ['schedule', 'later', 'Nusrat'],
    ['status', 'ongoing', 'Rafiq'],
  ]);
});

test('a booking that nobody has answered shows its new times too', () => {
  // The empty first entry is taken as the placement, so three entries give one "placed" and two
  // "schedule" events.
  const booking = { createdAt: 'then', scheduleHistories: [{}, { schedule: 'a' }, { schedule: 'b' }] };
  expect(historyOf(booking).map(({ kind }) => kind)).toEqual(['placed', 'schedule', 'schedule']);
});
