import { configuration } from '#/customer/api/configuration';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import type { BookingKind } from '#/shared/booking/shown-booking';
import { guestId } from '#/shared/session/guest-id';
import { morvaneSession } from '#/shared/session/session';
import { layout } from '#/ui/width';

type Known = Pick<BookingDetailsContent, 'bookingStatus' | 'isCustomizeBooking' | 'customerId' | 'isGuest'>;

/** Whether the account, or the device of a guest, has made it. Others may only look at it, and never learn a guest's id. */
export function isOwn({ customerId, isGuest }: Pick<Known, 'customerId' | 'isGuest'>) {
  const own = morvaneSession.isLoggedIn ? morvaneSession.userId : guestId();
  return !own || (customerId ? customerId === own : !isGuest);
}

/** What the customer may do with a booking now: every menu and button asks here. */
export function mayDo(booking: Known, kind: BookingKind) {
  const { bookingStatus, isCustomizeBooking, isGuest } = booking;
  const isMine = isOwn(booking);
  const isLoggedIn = isMine && morvaneSession.isLoggedIn;
  const isCompleted = bookingStatus === 'completed';
  const isUnderWay = bookingStatus === 'accepted' || bookingStatus === 'ongoing';
  const { isRebookingFeatureEnabled, confirmOtpForCompleteService } = configuration();
  const rebooks =
    isMine && isRebookingFeatureEnabled === true && !isCustomizeBooking && kind !== 'occurrence';
  // On a wide window these stand in a row that guests don't have.
  const isShown = isLoggedIn || (isMine && !layout.isDesktop);
  return {
    cancel:
      isShown && (bookingStatus === 'pending' || (kind === 'occurrence' && bookingStatus === 'accepted')),
    rebook: isShown && rebooks && isCompleted,
    /** A list leaves out what is repeated, and has what was canceled too. */
    rebookFromList: rebooks && kind === 'regular' && (isCompleted || bookingStatus === 'canceled'),
    review: isLoggedIn && isCompleted && kind !== 'occurrence',
    chat: isLoggedIn && (isUnderWay || layout.isDesktop),
    /** To change it, for whoever has found an account's booking by its number. */
    signIn: !isMine && !isGuest && !morvaneSession.isLoggedIn,
    /** The code that ends the work is of use. */
    handOverCode: isMine && confirmOtpForCompleteService === true && isUnderWay,
  };
}
