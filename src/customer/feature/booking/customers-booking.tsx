/*
 * Fits the shared booking page to the customer: it adds the customer's actions, the footer and a
 * way on to another page. The title, tabs and `fromPage` go through to the frame unchanged. The
 * sign-in state decides the text for a missing booking and where the way on leads.
 */
import { observer } from 'mobx-react-lite';

import { signInPage } from '#/customer/feature/auth/redirect';
import { pages } from '#/customer/pages';
import { BookingFrame, type BookingTab } from '#/shared/booking/booking-frame';
import type { ShownBooking } from '#/shared/booking/shown-booking';
import { morvaneSession } from '#/shared/session/session';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

import { BookingActions } from './booking-actions';
import { bookingFooter } from './booking-footer';

interface CustomersBookingProps {
  title: string;
  shown: ShownBooking | undefined;
  fromPage: string | undefined;
  tabs: readonly BookingTab[];
}

/** Page of a booking, with the buttons for its customer. */
export const CustomersBooking = observer(function CustomersBooking({
  shown,
  ...page
}: CustomersBookingProps) {
  // Without `shown`, or before it has a booking, there are no actions. The footer needs only
  // `shown`.
  const { booking, kind = 'regular' } = shown ?? {};
  const { isLoggedIn } = morvaneSession;
  return (
    <BookingFrame
      {...page}
      shown={shown}
      actions={booking && <BookingActions booking={booking} kind={kind} />}
      footer={shown && bookingFooter(shown)}
      gone={isLoggedIn ? undefined : 'booking_needs_sign_in'}
      wayOn={{
        label: t(isLoggedIn ? 'my_bookings' : 'sign_in'),
        // The address is read at the click, so the sign-in page gets the one that is current then.
        onClick: () =>
          navigator.to(isLoggedIn ? pages.bookings({ isFromMenu: true }) : signInPage(navigator.address)),
      }}
    />
  );
});
