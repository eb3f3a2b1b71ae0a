/*
 * Puts the main facts of one booking into a card at the top of its page. The caller supplies the
 * headline, since its wording depends on who is looking, and may add content below it. The rest is
 * derived from the booking through the helpers that the list's card also uses, so number,
 * services, time and price read the same in both places. Only the place and the payment chip are
 * added here.
 */
import { Banknote, CalendarClock, type LucideIcon, MapPin, Sparkles } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { PriceConverter } from '#/shared/money/price-converter';
import { readInstant } from '#/shared/time/read';
import { showDayAndTime } from '#/shared/time/show';
import { digits, t } from '#/ui/texts';

import { RepeatMark, servicesOf, showVisit } from './booking-card';
import type { BookingDetailsContent } from './booking-model';
import { BookingStatusButtonWidget } from './booking-status';
import { costOf } from './money';
import { PaidChip } from './payment-facts';
import { BookingHelper } from './repeat-figures';
import { placeOf } from './service-place';

/**
 * `now` is required because the card has no headline of its own; its `text` may be left out, and
 * then no empty paragraph is drawn.
 */
export interface BookingInfoProps {
  booking: BookingDetailsContent;
  /** Headline and hint about what happens now, from the user's point of view. */
  now: { title: string; text?: string | undefined };
  /** Details below the headline, such as who comes. */
  children?: ReactNode;
}

/** Overview of a booking: what happens now, the services, time, place and price. */
export const BookingInfo = observer(function BookingInfo({ booking, now, children }: BookingInfoProps) {
  const { readableId, bookingStatus, isRepeated, createdAt } = booking;
  // Two different gaps need different texts. If `isKnown` is false, the user reads that the place
  // is shown after acceptance, even if an address were there. If it is true but the address is
  // empty, the text says that no address was found.
  const { address, isKnown } = placeOf(booking);
  // For a repeated booking this is the visit that `BookingHelper` picks, not necessarily the
  // booking's own time. Without a schedule the whole row is left out, unlike in the list's card,
  // which keeps an empty row.
  const schedule = BookingHelper.getRepeatBookingCurrentSchedule(booking);
  return (
    <section className="card p-4">
      <div className="flex items-center justify-between gap-3">
        <p className="text-hint flex min-w-0 items-center gap-1.5">
          <span className="truncate">
            {t('booking')} #{digits(readableId ?? '')}
          </span>
          {isRepeated && <RepeatMark />}
        </p>
        <BookingStatusButtonWidget status={bookingStatus} />
      </div>
      <h2 className="text-extra-large mt-2 font-bold text-balance wrap-anywhere">{now.title}</h2>
      {now.text && <p className="text-hint mt-0.5 text-pretty">{now.text}</p>}
      {children}
      <ul className="tablet:grid-cols-2 border-line mt-4 grid gap-x-6 gap-y-2.5 border-t pt-4">
        <Fact icon={Sparkles}>{servicesOf(booking)}</Fact>
        {schedule && (
          <Fact icon={CalendarClock}>
            <span lang="en" dir="ltr" className="font-medium">
              {showVisit(schedule)}
            </span>
          </Fact>
        )}
        <Fact icon={MapPin}>{isKnown ? address || t('no_address_found') : t('place_after_acceptance')}</Fact>
        <Fact icon={Banknote}>
          <span className="flex flex-wrap items-center gap-x-2.5 gap-y-1">
            <b dir="ltr">{PriceConverter.exactly(costOf(booking))}</b>
            <PaidChip booking={booking} />
          </span>
        </Fact>
      </ul>
      <p className="text-small text-hint mt-3">
        {t('booking_date')}:{' '}
        <span lang="en" dir="ltr">
          {showDayAndTime(readInstant(createdAt))}
        </span>
      </p>
    </section>
  );
});

/**
 * `icon` is renamed to `Icon` because JSX treats lower-case names as HTML tags. `min-w-0` lets the
 * text shrink inside the flex row, and content longer than three lines, such as a long address, is
 * cut off.
 */
const Fact = ({ icon: Icon, children }: { icon: LucideIcon; children: ReactNode }) => (
  <li className="flex items-start gap-3">
    <Icon size={19} strokeWidth={1.7} aria-hidden className="text-accent mt-[0.1lh] shrink-0" />
    <div className="line-clamp-3 min-w-0 flex-1 wrap-anywhere">{children}</div>
  </li>
);
