import { extrasOf, isPending } from '#/shared/booking/extra-model';
import type { ShownBooking } from '#/shared/booking/shown-booking';
import { layout } from '#/ui/width';

import { ChatButton, RebookButton, ReviewButton, SignInButton } from './booking-actions';
import { mayDo } from './may-do';

/** The next step, under the thumb; none while there is nothing to do but wait. */
export function bookingFooter({ booking, kind }: ShownBooking) {
  if (!booking || layout.isDesktop) return undefined;
  const { chat, review, rebook, signIn } = mayDo(booking, kind);
  if (signIn) return <SignInButton wide />;
  if (!chat && !review && !rebook) return undefined;
  // What somebody waits for comes first: an answer, or a proof of payment.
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
