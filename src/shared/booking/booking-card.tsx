/*
 * Draws a booking as a card for lists, together with the placeholder shown while such a list
 * loads. The card takes its title from the booked services, its time from the series logic in
 * `BookingHelper` and its price from `costOf`, so it holds no state and does no arithmetic itself.
 * The helpers for service names and visit times and the mark for repeated bookings are exported,
 * because the head of the booking page shows the same facts and has to word them alike.
 */
import { CalendarClock, Repeat } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { PriceConverter } from '#/shared/money/price-converter';
import { readInstant, readWallClock } from '#/shared/time/read';
import { showDayAndTime, showTime } from '#/shared/time/show';
import { PageLink } from '#/ui/page-link';
import { Skeleton, Skeletons, TextSkeleton } from '#/ui/status/skeleton';
import { digits, t } from '#/ui/texts';

import type { BookingDetailsContent } from './booking-model';
import { BookingStatusButtonWidget } from './booking-status';
import { costOf } from './money';
import { BookingHelper } from './repeat-figures';

/** Returns the names of the booked services, such as "Deep cleaning, Sofa cleaning". */
export function servicesOf({ detail = [], subCategory }: BookingDetailsContent) {
  // Two variations of one service are two entries with the same name, and the set keeps that name
  // once, at its first position. Entries without a name are dropped. So "Deep cleaning", "Deep
  // cleaning" and an empty name give "Deep cleaning". If no name is left, the joined text is empty
  // and `||` moves on to the subcategory, then to the general word for a booking.
  const names = new Set(detail.map(({ serviceName }) => serviceName).filter(Boolean));
  return [...names].join(', ') || subCategory?.name || t('booking');
}

/** Returns the time of a visit as "Fri, 1 Jan 2027, 10:00 AM". */
export const showVisit = (schedule: string | undefined) =>
  showTime(readWallClock(schedule), 'EEE, d MMM y, ');

interface BookingCardProps {
  booking: BookingDetailsContent;
  /** URL of the booking's page. */
  to: string;
  /** Button in the card's corner, such as a menu. */
  corner?: ReactNode;
  /** Further details, shown below the time. */
  facts?: ReactNode;
  /** Buttons at the end of the card. */
  children?: ReactNode;
}

/**
 * The title's link carries `card-cover`, while `corner` and `children` are positioned with `z-1`.
 * Keep that stacking when you add buttons, so that they lie above the link and get their own
 * clicks.
 */
export const BookingItemCard = observer(function BookingItemCard({
  booking,
  to,
  corner,
  facts,
  children,
}: BookingCardProps) {
  const { readableId, isRepeated, bookingStatus, createdAt } = booking;
  // May be empty. The row for the time then shows only its icon, and its minimum height of one
  // line keeps the card's layout steady.
  const schedule = BookingHelper.getRepeatBookingCurrentSchedule(booking);
  return (
    <article className="card card-link flex h-full flex-col p-4">
      <div className="flex items-start gap-2">
        <div className="min-w-0 flex-1">
          <h2 className="text-large truncate font-medium">
            <PageLink to={to} className="card-cover">
              {servicesOf(booking)}
            </PageLink>
          </h2>
          <p className="text-small text-hint flex flex-wrap items-center gap-x-1.5">
            <span>
              #{digits(readableId ?? '')} · {t('booking_date')}:{' '}
              <span lang="en">{showDayAndTime(readInstant(createdAt))}</span>
            </span>
            {isRepeated && <RepeatMark />}
          </p>
        </div>
        {corner && <div className="relative z-1 -me-2.5 -mt-2.5">{corner}</div>}
      </div>
      <p className="mt-2 flex min-h-[1lh] items-center gap-2">
        <CalendarClock size={17} aria-hidden className="text-accent shrink-0" />
        {schedule && (
          <span>
            <span className="text-hint">{t('service_date')}:</span>{' '}
            <span lang="en" dir="ltr">
              {showVisit(schedule)}
            </span>
          </span>
        )}
      </p>
      {facts}
      <div className="mt-auto flex items-center justify-between gap-3 pt-3">
        <BookingStatusButtonWidget status={bookingStatus} />
        <b dir="ltr" className="text-large text-brand">
          {PriceConverter.exactly(costOf(booking))}
        </b>
      </div>
      {children && <div className="relative z-1 mt-4">{children}</div>}
    </article>
  );
});

/**
 * The icon itself is hidden from screen readers. The `span` around it has the role of an image and
 * the label, so the mark is read out once.
 */
export const RepeatMark = observer(function RepeatMark() {
  return (
    <span
      role="img"
      aria-label={t('repeat_booking')}
      className="bg-accent inline-grid size-4.5 shrink-0 place-items-center rounded-full text-white"
    >
      <Repeat size={11} aria-hidden />
    </span>
  );
});

/**
 * The bars follow the rows of `BookingItemCard`: title, number, time, then status and price.
 * Change both together, or the list jumps when the bookings arrive. The caller passes the same
 * list layout as `className`.
 */
export const BookingListItemShimmer = ({ className }: { className: string }) => (
  <Skeletons count={8} className={className}>
    <div className="card p-4">
      <TextSkeleton className="text-large w-2/3" />
      <TextSkeleton className="text-small w-1/3" />
      <TextSkeleton className="mt-2 w-1/2" />
      <div className="mt-3 flex justify-between">
        <Skeleton className="h-6 w-20 rounded-full" />
        <Skeleton className="h-6 w-16" />
      </div>
    </div>
  </Skeletons>
);
