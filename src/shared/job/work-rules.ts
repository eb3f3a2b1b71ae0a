import type { BookingDetailsContent, BookingStatus } from '#/shared/booking/booking-model';
import type { BookingKind } from '#/shared/booking/shown-booking';

type Known = Pick<
  BookingDetailsContent,
  'bookingStatus' | 'isPaid' | 'isGuest' | 'paymentMethod' | 'bookingPartialPayments'
>;

/** What the business, and for a serviceman his employer, lets those do who do the job. */
export interface WorkRights {
  cancel: boolean;
  edit: boolean;
}

/** The steps that a booking may take next: every menu and button asks here. */
export function nextSteps(
  { bookingStatus, isPaid }: Known,
  kind: BookingKind,
  { cancel }: WorkRights,
): BookingStatus[] {
  // A series only follows its dates.
  if (kind === 'series') return [];
  if (bookingStatus === 'ongoing') return ['completed'];
  if (bookingStatus !== 'accepted') return [];
  const isPaidDate = kind === 'occurrence' && isPaid === true;
  return ['ongoing', 'completed', ...(cancel && !isPaidDate ? (['canceled'] as const) : [])];
}

/** Whether services and time can still be changed. `next` is the date of a series that comes next. */
export function mayEdit(
  booking: Known,
  kind: BookingKind,
  { edit }: WorkRights,
  next?: Pick<Known, 'isPaid'>,
) {
  const { bookingStatus, isPaid, isGuest, paymentMethod, bookingPartialPayments = [] } = booking;
  if (!edit || bookingPartialPayments.length > 0) return false;
  if (bookingStatus !== 'accepted' && bookingStatus !== 'ongoing') return false;
  if (isGuest && paymentMethod !== 'cash_after_service') return false;
  if (kind === 'series') return next?.isPaid === false;
  return kind === 'regular' || isPaid !== true;
}
