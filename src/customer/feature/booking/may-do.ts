import { configuration } from '#/customer/api/configuration';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import type { BookingKind } from '#/shared/booking/shown-booking';
import { guestId } from '#/shared/session/guest-id';
import { morvaneSession } from '#/shared/session/session';
import { layout } from '#/ui/width';

type Known = Pick<BookingDetailsContent, 'bookingStatus' | 'isCustomizeBooking' | 'customerId' | 'isGuest'>;

/**
 * Whether the booking belongs to this account, or to this device's guest. The server hides a guest's id from
 * others.
 */
export function isOwn({ customerId, isGuest }: Pick<Known, 'customerId' | 'isGuest'>) {
  const own = morvaneSession.isLoggedIn ? morvaneSession.userId : guestId();
  return !own || (customerId ? customerId === own : !isGuest);
}

/** Returns what the customer may do with a booking now. All menus and buttons follow it. */
export function mayDo(booking: Known, kind: BookingKind) {
  const { bookingStatus, isCustomizeBooking, isGuest } = booking;
  const isMine = isOwn(booking);
  const isLoggedIn = isMine && morvaneSession.isLoggedIn;
  const isCompleted = bookingStatus === 'completed';
  const isUnderWay = bookingStatus === 'accepted' || bookingStatus === 'ongoing';
  const { isRebookingFeatureEnabled, confirmOtpForCompleteService } = configuration();
  const rebooks =
    isMine && isRebookingFeatureEnabled === true && !isCustomizeBooking && kind !== 'occurrence';
  // On wide windows only signed-in customers have the buttons for these actions.
  const isShown = isLoggedIn || (isMine && !layout.isDesktop);
  return {
    cancel:
      isShown && (bookingStatus === 'pending' || (kind === 'occurrence' && bookingStatus === 'accepted')),
    rebook: isShown && rebooks && isCompleted,
    /** Booking again from a list: also for canceled bookings, but not for series. */
    rebookFromList: rebooks && kind === 'regular' && (isCompleted || bookingStatus === 'canceled'),
    review: isLoggedIn && isCompleted && kind !== 'occurrence',
    chat: isLoggedIn && (isUnderWay || layout.isDesktop),
    /**
     * Whether to offer the sign-in: a guest has found an account's booking by its number, and can't change
     * it.
     */
    signIn: !isMine && !isGuest && !morvaneSession.isLoggedIn,
    /** Whether to show the code that the customer tells when the work is done. */
    handOverCode: isMine && confirmOtpForCompleteService === true && isUnderWay,
  };
}
