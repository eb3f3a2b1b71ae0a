import { sumOf } from '#/shared/money/poisha';

interface Occurrence {
  readonly bookingStatus?: string | undefined;
  readonly serviceSchedule?: string | undefined;
}

interface BookedItem {
  readonly serviceCost?: number | undefined;
  readonly quantity?: number | undefined;
}

interface Booking<Repeat extends Occurrence> {
  readonly bookingStatus?: string | undefined;
  readonly detail?: readonly BookedItem[] | undefined;
  readonly repeats?: readonly Repeat[] | undefined;
}

type ListItem = Pick<Occurrence, 'serviceSchedule'> & {
  readonly repeats?: readonly Occurrence[] | undefined;
};

const scheduleOrder = ['ongoing', 'accepted', 'completed', 'pending', 'canceled'];

/**
 * Helpers that find the next visit of a series, count its visits, and add up the prices of booked services.
 */
export const BookingHelper = {
  getRepeatBookingCurrentSchedule({ serviceSchedule, repeats = [] }: ListItem) {
    if (repeats.length === 0) return serviceSchedule;
    return scheduleOrder
      .map((status) => repeats.find(({ bookingStatus }) => bookingStatus === status)?.serviceSchedule)
      .find(Boolean);
  },

  getNextUpcomingRepeatBooking<Repeat extends Occurrence>(booking: Booking<Repeat> | undefined) {
    if (!booking || booking.bookingStatus === 'pending') return undefined;
    const first = (status: string) => booking.repeats?.find(({ bookingStatus }) => bookingStatus === status);
    return first('ongoing') ?? first('accepted');
  },

  /** Returns how many visits of a repeated booking are done or still to come. */
  countVisits: ({ repeats = [] }: Pick<ListItem, 'repeats'>) =>
    repeats.filter(({ bookingStatus }) => bookingStatus !== 'canceled').length,

  getSubTotalCost: ({ detail = [] }: Booking<Occurrence>) =>
    sumOf(...detail.map(({ serviceCost = 0, quantity = 1 }) => serviceCost * quantity)),
};
