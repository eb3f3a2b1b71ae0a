import { configuration } from '#/customer/api/configuration';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import type { BookingKind } from '#/shared/booking/shown-booking';
import { guestId } from '#/shared/session/guest-id';
import { morvaneSession } from '#/shared/session/session';
import { layout } from '#/ui/width';

type Known = Pick<BookingDetailsContent, 'bookingStatus' | 'isCustomizeBooking' | 'customerId' | 'isGuest'>;

/**
 * Whether the booking belongs to this account, or to this device's guest. The server sends a guest's
 * `customerId` only to that guest.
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
  // On wide windows, the design has no buttons for guests to cancel and to book again.
  const isShown = isLoggedIn || (isMine && !layout.isDesktop);
  return {
    cancel:
      isShown && (bookingStatus === 'pending' || (kind === 'occurrence' && bookingStatus === 'accepted')),
    rebook: isShown && rebooks && isCompleted,
    /** Whether lists of bookings show a button to book again. */
    rebookFromList: rebooks && kind === 'regular' && (isCompleted || bookingStatus === 'canceled'),
    review: isLoggedIn && isCompleted && kind !== 'occurrence',
    chat: isLoggedIn && (isUnderWay || layout.isDesktop),
    /**
     * Whether to offer the sign-in. Guests can find an account's booking by the booking's number, but can
     * change it only after signing in.
     */
    signIn: !isMine && !isGuest && !morvaneSession.isLoggedIn,
    /** Whether to show the code that the customer tells the serviceman when the work is done. */
    handOverCode: isMine && confirmOtpForCompleteService === true && isUnderWay,
  };
}
