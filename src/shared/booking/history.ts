import type { User } from '#/shared/records/person';

import type { BookingDetailsContent, BookingStatus } from './booking-model';

export interface BookingEvent {
  readonly kind: 'placed' | 'status' | 'schedule';
  /** Time in UTC. */
  readonly at: string | undefined;
  readonly userType: string | undefined;
  /** Name of the person or business that made the change. */
  readonly name: string;
  readonly status?: BookingStatus | undefined;
  /** New time of the visit, as clocks in Dhaka show it. */
  readonly schedule?: string | undefined;
}

const nameOf = ({ firstName = '', lastName = '' }: Pick<User, 'firstName' | 'lastName'>) =>
  `${firstName} ${lastName}`.trim();

/**
 * Returns the history of a booking: the order, its first status, changes of the visit's time, and then all
 * later statuses.
 */
export function historyOf(booking: BookingDetailsContent): readonly BookingEvent[] {
  const { statusHistories = [], scheduleHistories = [], customer, serviceAddress, createdAt } = booking;
  const business = booking.provider?.companyName ?? booking.booking?.provider?.companyName;
  const by = (user: User | undefined) => ({
    userType: user?.userType,
    name: (user?.userType === 'provider-admin' && business) || nameOf(user ?? {}),
  });

  const [placement, ...schedules] = scheduleHistories;
  const contact = serviceAddress ?? booking.booking?.serviceAddress;
  const placed: BookingEvent = {
    kind: 'placed',
    at: placement?.createdAt ?? createdAt,
    userType: 'customer',
    name: nameOf(customer ?? booking.booking?.customer ?? {}) || (contact?.contactPersonName ?? ''),
  };
  const [answer, ...work] = statusHistories.map(({ bookingStatus, createdAt: at, user }): BookingEvent => ({
    kind: 'status',
    status: bookingStatus,
    at,
    ...by(user),
  }));
  const moved = schedules.map(({ schedule, createdAt: at, user }): BookingEvent => ({
    kind: 'schedule',
    schedule,
    at,
    ...by(user),
  }));
  return [placed, ...(answer ? [answer] : []), ...moved, ...work];
}
