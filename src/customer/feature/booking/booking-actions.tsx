/*
 * Offers the customer the actions that fit a booking. BookingActions asks mayDo what is allowed
 * and then draws a row of small buttons on desktop, or else a single invoice icon or a menu. The
 * invoice is part of all three forms without a check. The buttons for chat, sign-in, rebooking and
 * review are exported too, so they can also stand outside this row.
 */
import { CircleX, Download, MessageCircle, RotateCcw, Star } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { signInPage } from '#/customer/feature/auth/redirect';
import { openReviewRecommendation } from '#/customer/feature/review/review-recommendation-dialog';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { openInvoice } from '#/shared/booking/invoice';
import type { BookingKind } from '#/shared/booking/shown-booking';
import { openBookingChat } from '#/shared/chat/open-booking-chat';
import { Button } from '#/ui/button';
import { navigator } from '#/ui/navigator';
import { MenuButton } from '#/ui/panels/menu';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { askToCancel } from './ask-to-cancel';
import { mayDo } from './may-do';
import { ServiceBookingController } from './service-booking-controller';

interface ActionsProps {
  booking: BookingDetailsContent;
  kind: BookingKind;
}

/** Buttons for what the customer can do with a booking: in the top bar, or on wide windows in a row. */
export const BookingActions = observer(function BookingActions({ booking, kind }: ActionsProps) {
  const { id = '' } = booking;
  const may = mayDo(booking, kind);
  const invoice = () => openInvoice(kind, id);
  // askToCancel asks first and then cancels by itself, so its promise isn't needed here.
  const cancel = () => void askToCancel(kind, booking);
  // For one visit of a series the label speaks of the date, so that it doesn't sound as if the
  // whole series would end.
  const cancelLabel = t(kind === 'occurrence' ? 'cancel_date' : 'cancel_booking');
  if (layout.isDesktop) {
    return (
      <div className="flex flex-wrap gap-2 py-2">
        <Button small look="outlined" icon={<Download size={17} aria-hidden />} onClick={invoice}>
          {t('invoice')}
        </Button>
        {may.cancel && (
          <Button small look="outlined" icon={<CircleX size={17} aria-hidden />} onClick={cancel}>
            {cancelLabel}
          </Button>
        )}
        {may.chat && <ChatButton small look="outlined" booking={booking} />}
        {may.rebook && <RebookButton small booking={booking} />}
        {may.review && <ReviewButton small id={id} />}
        {may.signIn && <SignInButton small />}
      </div>
    );
  }
  // With the invoice as the only entry, a menu would just cost an extra tap, so the icon opens it
  // directly. Chat, rebooking, review and sign-in don't appear in the narrow forms.
  if (!may.cancel) {
    return (
      <button type="button" aria-label={t('download_invoice')} onClick={invoice} className="icon-button">
        <Download size={21} />
      </button>
    );
  }
  // Reached only if cancelling is allowed, so the menu lists it without another check.
  return (
    <MenuButton
      label={t('booking_details')}
      actions={[
        { label: t('download_invoice'), icon: <Download size={20} aria-hidden />, onClick: invoice },
        {
          label: cancelLabel,
          icon: <CircleX size={20} aria-hidden />,
          danger: true,
          onClick: cancel,
        },
      ]}
    />
  );
});

interface ButtonProps {
  booking: BookingDetailsContent;
  small?: boolean;
}

/**
 * Takes `booking` out of the props and passes the rest on to Button, so a new prop in this type
 * reaches Button as well.
 */
export const ChatButton = observer(function ChatButton({
  booking,
  ...look
}: ButtonProps & { look?: 'filled' | 'outlined' }) {
  return (
    <Button {...look} icon={<MessageCircle size={18} aria-hidden />} onClick={() => openBookingChat(booking)}>
      {t('write_message')}
    </Button>
  );
});

/**
 * The address is read at the click, not when the button is drawn, so signInPage gets the page that
 * is open at that moment.
 */
export const SignInButton = observer(function SignInButton(look: { small?: boolean; wide?: boolean }) {
  return (
    <Button {...look} onClick={() => navigator.to(signInPage(navigator.address))}>
      {t('sign_in_to_change_booking')}
    </Button>
  );
});

/**
 * `look` comes after the spread, so this button is outlined whatever the caller passes.
 */
export const RebookButton = observer(function RebookButton({ booking, ...look }: ButtonProps) {
  return (
    <Button
      {...look}
      look="outlined"
      icon={<RotateCcw size={18} aria-hidden />}
      onClick={() => find(ServiceBookingController).checkCartSubcategory(booking)}
    >
      {t('rebook')}
    </Button>
  );
});

/**
 * Needs only the id, unlike the buttons for chat and rebooking, which hand over the whole booking.
 */
export const ReviewButton = observer(function ReviewButton({ id, ...look }: { id: string; small?: boolean }) {
  return (
    <Button {...look} icon={<Star size={18} aria-hidden />} onClick={() => openReviewRecommendation(id)}>
      {t('review')}
    </Button>
  );
});
