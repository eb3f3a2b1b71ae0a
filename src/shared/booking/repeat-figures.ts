interface Occurrence {
  readonly bookingStatus?: string | undefined;
  readonly isPaid?: boolean | undefined;
  readonly totalBookingAmount?: number | undefined;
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

const scheduleOrder = ['ongoing', 'accepted', 'completed', 'canceled', 'pending'];

const isCanceled = ({ bookingStatus }: Occurrence) => bookingStatus === 'canceled';
const isPaid = ({ isPaid }: Occurrence) => isPaid === true;

const count = ({ repeats = [] }: Booking<Occurrence>, which: (occurrence: Occurrence) => boolean) =>
  repeats.filter(which).length;

const total = ({ repeats = [] }: Booking<Occurrence>, which: (occurrence: Occurrence) => boolean) =>
  repeats.filter(which).reduce((sum, { totalBookingAmount = 0 }) => sum + totalBookingAmount, 0);

/** What a booking's cards and summaries show of its lines and of the days on which it is repeated. */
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

  getSubTotalCost: ({ detail = [] }: Booking<Occurrence>) =>
    detail.reduce((sum, { serviceCost = 0, quantity = 1 }) => sum + serviceCost * quantity, 0),

  getRepeatCanceledBookingCount: (booking: Booking<Occurrence>) => count(booking, isCanceled),
  getRepeatPaidBookingCount: (booking: Booking<Occurrence>) => count(booking, isPaid),
  getRepeatBookingCanceledAmount: (booking: Booking<Occurrence>) => total(booking, isCanceled),
  getRepeatBookingPaidAmount: (booking: Booking<Occurrence>) => total(booking, isPaid),
};
