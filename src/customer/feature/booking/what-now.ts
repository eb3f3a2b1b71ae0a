import { configuration } from '#/customer/api/configuration';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { extrasOf, isPending } from '#/shared/booking/extra-model';
import { paymentsOf, transferOf } from '#/shared/booking/money';
import { BookingHelper } from '#/shared/booking/repeat-figures';
import { placeOf } from '#/shared/booking/service-place';
import { startTimeOf, isLate } from '#/shared/booking/start-time';
import { sumOf } from '#/shared/money/poisha';
import { PriceConverter } from '#/shared/money/price-converter';
import { morvaneSession } from '#/shared/session/session';
import { dayAndTime, nameOfDay } from '#/shared/time/name-of-day';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { isOwn, type mayDo } from './may-do';

type Steps = Partial<Pick<ReturnType<typeof mayDo>, 'handOverCode' | 'review' | 'cancel' | 'chat'>>;

/** Returns a text that tells guests where to follow their booking, since they get no notifications. */
export const whatFollowsForGuests = () =>
  t('guest_what_follows', { place: t(layout.isDesktop ? 'menu' : 'account') });

/** Returns a title and a text: what happens with the booking now, and what the customer can do next. */
export function whatNow(booking: BookingDetailsContent, { handOverCode, review, cancel, chat }: Steps) {
  const { bookingStatus, provider, isRepeated, totalCount, isGuest } = booking;
  const name = provider?.companyName;
  switch (bookingStatus) {
    case 'pending': {
      const visit = visitOf(booking);
      const whatFollows =
        isGuest || !morvaneSession.isLoggedIn
          ? whatFollowsForGuests()
          : name && t('now_waiting_text', { name });
      return {
        title: t(name ? 'now_waiting_for_provider' : 'now_looking_for_provider'),
        text:
          visit && isLate(visit)
            ? [t('nobody_took_it'), cancel && t('cancel_rather_than_wait')].filter(Boolean).join(' ')
            : whatFollows,
      };
    }
    case 'accepted':
      return {
        title: arrival(booking),
        text:
          extraText(booking) ??
          lateText(booking) ??
          [handOverCode && t('now_keep_code'), chat && !isRepeated && t('now_write_to_change')]
            .filter(Boolean)
            .join(' '),
      };
    case 'ongoing': {
      const isSeries = isRepeated && totalCount !== undefined;
      const isBetweenDates =
        isSeries && BookingHelper.getNextUpcomingRepeatBooking(booking)?.bookingStatus !== 'ongoing';
      return {
        title: isBetweenDates ? arrival(booking) : t('now_working'),
        text: extraText(booking) ?? (handOverCode ? t('now_hand_over_code') : undefined),
      };
    }
    case 'completed':
      return { title: t('now_completed'), text: review ? t('now_completed_text') : undefined };
    case 'canceled':
      return {
        title: t(booking.booking ? 'date_is_canceled' : 'now_canceled'),
        text: refundText(booking, 'now_refunded'),
      };
    case undefined:
    default:
      return { title: t('booking_details') };
  }
}

/** Returns a sentence about the booking's refund. It names the wallet only if the customer has one. */
export function refundText(booking: BookingDetailsContent, key: 'now_refunded' | 'cancel_refunds') {
  const [paid, sent] = [paymentsOf(booking).paid, transferOf(booking)];
  const { isLoggedIn } = morvaneSession;
  if (!isLoggedIn || configuration().walletStatus === false) {
    const given = isLoggedIn || booking.isGuest ? sumOf(paid, sent) : 0;
    return given > 0 ? t('guest_refund', { amount: PriceConverter.exactly(given) }) : undefined;
  }
  const texts = [
    paid > 0 && t(key, { amount: PriceConverter.exactly(paid) }),
    sent > 0 && t('transfer_comes_back', { amount: PriceConverter.exactly(sent) }),
  ];
  return texts.filter(Boolean).join(' ') || undefined;
}

const visitOf = (booking: BookingDetailsContent) =>
  startTimeOf(booking, BookingHelper.getRepeatBookingCurrentSchedule(booking));

/**
 * Returns a hint that the customer has to approve extra work, because small phones show the buttons for it
 * only further down.
 */
const extraText = (booking: BookingDetailsContent) =>
  !booking.isRepeated && isOwn(booking) && extrasOf(booking).some(isPending)
    ? t('now_answer_extra')
    : undefined;

/** Returns a hint to call, or to report the problem, if nobody has come. */
function lateText(booking: BookingDetailsContent) {
  const visit = visitOf(booking);
  if (!visit || !isLate(visit)) return undefined;
  return t(morvaneSession.isLoggedIn && !booking.isRepeated ? 'late_call_or_report' : 'late_call');
}

/**
 * Returns a sentence such as "Arriving tomorrow", or "You go there tomorrow" if the work is at the
 * provider's.
 */
function arrival(booking: BookingDetailsContent) {
  const visit = visitOf(booking);
  const { isAtProvider } = placeOf(booking);
  if (!visit) return t('now_accepted');
  if (!isLate(visit)) return t(isAtProvider ? 'now_you_go' : 'now_they_come', { when: nameOfDay(visit) });
  return t(isAtProvider ? 'you_were_to_go' : 'they_were_to_come', dayAndTime(visit));
}
