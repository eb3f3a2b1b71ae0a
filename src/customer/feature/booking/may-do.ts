import { configuration } from '#/customer/api/configuration';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import type { BookingKind } from '#/shared/booking/shown-booking';
import { morvaneSession } from '#/shared/session/session';
import { layout } from '#/ui/width';

type Known = Pick<BookingDetailsContent, 'bookingStatus' | 'isCustomizeBooking'>;

/** What the customer may do with a booking now: every menu and button asks here. */
export function mayDo({ bookingStatus, isCustomizeBooking }: Known, kind: BookingKind) {
  const { isLoggedIn } = morvaneSession;
  const isCompleted = bookingStatus === 'completed';
  const isUnderWay = bookingStatus === 'accepted' || bookingStatus === 'ongoing';
  const rebooks =
    configuration().isRebookingFeatureEnabled === true && !isCustomizeBooking && kind !== 'occurrence';
  // On a wide window these stand in a row that guests don't have.
  const isShown = isLoggedIn || !layout.isDesktop;
  return {
    cancel:
      isShown && (bookingStatus === 'pending' || (kind === 'occurrence' && bookingStatus === 'accepted')),
    rebook: isShown && rebooks && isCompleted,
    /** A list leaves out what is repeated, and has what was canceled too. */
    rebookFromList: rebooks && kind === 'regular' && (isCompleted || bookingStatus === 'canceled'),
    review: isLoggedIn && isCompleted && kind !== 'occurrence',
    chat: isLoggedIn && (isUnderWay || layout.isDesktop),
    /** The code that ends the work is of use. */
    handOverCode: configuration().confirmOtpForCompleteService === true && isUnderWay,
  };
}
