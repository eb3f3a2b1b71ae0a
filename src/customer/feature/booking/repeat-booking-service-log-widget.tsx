/*
 * Shows the dates of a series in up to three cards: under way, upcoming and over. `logOf` sorts
 * the repeats into these groups, and each date becomes a row that links to the address `pageOf`
 * gives for it. The same address goes into the row's menu, so the row and its details entry lead
 * to the same page.
 */
import { CircleX, Eye, FileText } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import type { BookingDetailsContent, RepeatBooking } from '#/shared/booking/booking-model';
import { openInvoice } from '#/shared/booking/invoice';
import { OccurrenceRow } from '#/shared/booking/occurrence-row';
import { logOf } from '#/shared/booking/series-log';
import { MenuButton } from '#/ui/menu';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

import { askToCancel } from './ask-to-cancel';
import { mayDo } from './may-do';
import type { PageOf } from './series-tabs';

/** All dates of a series, each with what can be done with it. */
export const RepeatBookingServiceLogWidget = observer(function RepeatBookingServiceLogWidget({
  booking,
  pageOf,
}: {
  booking: BookingDetailsContent;
  pageOf: PageOf;
}) {
  const { now, upcoming, over } = logOf(booking.repeats);
  // The order here is the order of the cards on the page. `as const` keeps the titles as literal
  // types, so that `t` gets known text keys, and each title also serves as the React key.
  const groups = [
    ['currently_ongoing', now],
    ['upcoming', upcoming],
    ['already_provided', over],
  ] as const;
  // A group without dates gets no card, so a series with only future dates shows a single one.
  // While the series is still pending, its rows have no menu at all.
  return (
    <div className="desktop:grid-cols-3 grid grid-cols-1 items-start gap-3">
      {groups.map(
        ([title, dates]) =>
          dates.length > 0 && (
            <section key={title} className="card px-4 pt-4 pb-1">
              <h2 className="text-large font-bold">{t(title)}</h2>
              <ul>
                {dates.map((occurrence) => (
                  <OccurrenceRow key={occurrence.id} occurrence={occurrence} to={pageOf(occurrence)}>
                    {booking.bookingStatus !== 'pending' && (
                      <OccurrenceMenu occurrence={occurrence} page={pageOf(occurrence)} />
                    )}
                  </OccurrenceRow>
                ))}
              </ul>
            </section>
          ),
      )}
    </div>
  );
});

/**
 * Permission to cancel is asked for this one date, not for the series, so one row can offer it
 * while its neighbour doesn't. The entry is spread in at the end, and an empty array adds nothing.
 */
const OccurrenceMenu = observer(function OccurrenceMenu({
  occurrence,
  page,
}: {
  occurrence: RepeatBooking;
  page: string;
}) {
  const { id, readableId = '' } = occurrence;
  return (
    <MenuButton
      label={`${t('booking')} #${readableId}`}
      actions={[
        {
          label: t('booking_details'),
          icon: <Eye size={20} aria-hidden />,
          onClick: () => navigator.to(page),
        },
        {
          label: t('download_invoice'),
          icon: <FileText size={20} aria-hidden />,
          onClick: () => openInvoice('occurrence', id),
        },
        ...(mayDo(occurrence, 'occurrence').cancel
          ? [
              {
                label: t('cancel_booking'),
                icon: <CircleX size={20} aria-hidden />,
                danger: true,
                onClick: () => askToCancel('occurrence', id),
              },
            ]
          : []),
      ]}
    />
  );
});
