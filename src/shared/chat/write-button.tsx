import { MessageCircle } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { t } from '#/ui/texts';

import type { PeerKind } from './chat-rules';
import { openBookingChat, partnerIn } from './open-booking-chat';

interface WriteButtonProps {
  booking: BookingDetailsContent;
  to: PeerKind;
}

/** Writes to one of those who have to do with a booking, while there is something to say about it. */
export const WriteButton = observer(function WriteButton({ booking, to }: WriteButtonProps) {
  const partner = partnerIn(booking, to);
  const isUnderWay = booking.bookingStatus === 'accepted' || booking.bookingStatus === 'ongoing';
  if (!partner || !isUnderWay) return null;
  return (
    <button
      type="button"
      aria-label={`${t('write_message')}: ${partner.name}`}
      onClick={() => void openBookingChat(booking, to)}
      className="bg-accent/12 text-accent grid size-11 shrink-0 place-items-center rounded-full"
    >
      <MessageCircle size={20} aria-hidden />
    </button>
  );
});
