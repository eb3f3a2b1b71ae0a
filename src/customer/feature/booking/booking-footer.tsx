import { extrasOf, isPending } from '#/shared/booking/extra-model';
import type { ShownBooking } from '#/shared/booking/shown-booking';
import { layout } from '#/ui/width';

import { ChatButton, RebookButton, ReviewButton, SignInButton } from './booking-actions';
import { mayDo } from './may-do';

/**
 * Returns the buttons for the next step, which phones show at the bottom of the page. Returns undefined on
 * wide windows, and if the customer can only wait.
 */
export function bookingFooter({ booking, kind }: ShownBooking) {
  if (!booking || layout.isDesktop) return undefined;
  const { chat, review, rebook, signIn } = mayDo(booking, kind);
  if (signIn) return <SignInButton wide />;
  if (!chat && !review && !rebook) return undefined;
  // If the page already asks the customer for an answer or a payment, the chat button is less prominent.
  const isAsked =
    extrasOf(booking).some(isPending) || (booking.paymentMethod === 'offline_payment' && !booking.isPaid);
  return (
    <div className="flex gap-3 *:flex-1">
      {chat && <ChatButton booking={booking} look={isAsked ? 'outlined' : 'filled'} />}
      {rebook && <RebookButton booking={booking} />}
      {review && <ReviewButton id={booking.id ?? ''} />}
    </div>
  );
}
