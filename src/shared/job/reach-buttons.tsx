/*
 * Draws a row of equally wide buttons for calling, getting directions and chatting. The booking's
 * version works out a phone number, a function that opens the way and a chat button, and hands
 * them to a row that knows nothing about bookings. The row leaves out whichever of call and
 * directions it can't offer, and puts further buttons after them.
 */
import { type LucideIcon, MessageCircle, Navigation, Phone } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { contactOf } from '#/shared/booking/person-card';
import { wayThere } from '#/shared/booking/service-location';
import { openBookingChat, partnersIn } from '#/shared/chat/open-booking-chat';
import { call, isPhone, unlessShort } from '#/shared/phone/call';
import { Spinner } from '#/ui/status/spinner';
import { t } from '#/ui/texts';
import { useRun } from '#/ui/use-run';

/**
 * Buttons to reach a customer: call, directions, chat. They are near the thumb, as the other hand may hold
 * tools.
 */
export const ReachButtons = observer(function ReachButtons({ booking }: { booking: BookingDetailsContent }) {
  // Chat goes in as a child because it needs the booking itself. Without chat partners the child
  // is `false`, which React renders as nothing.
  return (
    <ReachRow phone={unlessShort(contactOf(booking).contact)} openWay={wayThere(booking).open}>
      {partnersIn(booking).length > 0 && (
        <Reach icon={MessageCircle} label={t('write_message')} onClick={() => openBookingChat(booking)} />
      )}
    </ReachRow>
  );
});

interface ReachRowProps {
  phone: string | undefined;
  /**
   * If undefined, the row has no directions button.
   */
  openWay: (() => unknown) | undefined;
  children?: ReactNode;
}

export const ReachRow = observer(function ReachRow({ phone = '', openWay, children }: ReachRowProps) {
  return (
    <div className="flex gap-2.5">
      {isPhone(phone) && <Reach icon={Phone} label={t('mv_call')} onClick={() => call(phone)} />}
      {openWay && <Reach icon={Navigation} label={t('directions')} onClick={openWay} />}
      {children}
    </div>
  );
});

interface ReachProps {
  icon: LucideIcon;
  label: string;
  onClick: () => unknown;
}

const Reach = observer(function Reach({ icon: Icon, label, onClick }: ReachProps) {
  // Each button has its own busy state, so a slow action puts the spinner on the tapped button
  // only.
  const [busy, run] = useRun();
  return (
    <button
      type="button"
      aria-busy={busy}
      onClick={() => run(onClick)}
      className="bg-soft text-small flex min-h-13 min-w-0 flex-1 flex-col items-center justify-center gap-0.5 rounded-[10px] px-1 py-1.5 leading-snug font-medium"
    >
      {busy ? (
        <Spinner size={21} />
      ) : (
        <Icon size={21} strokeWidth={1.7} aria-hidden className="text-accent" />
      )}
      {label}
    </button>
  );
});
