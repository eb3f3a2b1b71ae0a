import type { BookingDetailsContent, BookingStatus } from '#/shared/booking/booking-model';
import type { BookingKind } from '#/shared/booking/shown-booking';

type Known = Pick<
  BookingDetailsContent,
  'bookingStatus' | 'isPaid' | 'isGuest' | 'paymentMethod' | 'bookingPartialPayments'
>;

/**
 * Rights to change a booking. They depend on Morvane's settings, and for a serviceman also on his provider's.
 */
export interface WorkRights {
  cancel: boolean;
  edit: boolean;
}

/** Returns the statuses that a booking can take next. Every menu and button uses this function. */
export function nextSteps(
  { bookingStatus, isPaid }: Known,
  kind: BookingKind,
  { cancel }: WorkRights,
): BookingStatus[] {
  // The status of a repeated booking can't be set, because it depends on the status of its visits.
  if (kind === 'series') return [];
  if (bookingStatus === 'ongoing') return ['completed'];
  if (bookingStatus !== 'accepted') return [];
  const isPaidDate = kind === 'occurrence' && isPaid === true;
  return ['ongoing', 'completed', ...(cancel && !isPaidDate ? (['canceled'] as const) : [])];
}

/** Returns whether services and time can still be changed. `next` is the next visit of a repeated booking. */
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
