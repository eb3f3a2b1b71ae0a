/*
 * Fills the shared booking card with what a provider needs: notes, place, a corner menu and the
 * answer buttons. The booking alone decides what shows: its status switches between answer buttons
 * and invoice, and isRepeated picks the kind of invoice. The card and the first menu entry lead to
 * the same page, the one that bookingPage gives.
 */
import { Eye, FileText, MapPin } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { AnswerButtons } from '#/provider/feature/booking/answer-buttons';
import { bookingPage } from '#/provider/feature/booking/booking-page';
import { BookingItemCard } from '#/shared/booking/booking-card';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { openInvoice } from '#/shared/booking/invoice';
import { navigator } from '#/ui/navigator';
import { MenuButton } from '#/ui/panels/menu';
import { digits, t } from '#/ui/texts';

import { DateNotes } from './date-notes';

/** Card of a booking in a list, with buttons to accept or ignore it while it is pending. */
export const RequestCard = observer(function RequestCard({ booking }: { booking: BookingDetailsContent }) {
  // Any status other than 'pending' leaves the card without answer buttons, as there is nothing
  // left to accept or ignore.
  const { bookingStatus, serviceLocation } = booking;
  return (
    <BookingItemCard
      booking={booking}
      to={bookingPage(booking)}
      corner={<RequestMenu booking={booking} />}
      facts={
        <>
          <DateNotes booking={booking} />
          {/* Only the provider's own place is mentioned, since most jobs are at the customer's. */}
          {serviceLocation === 'provider' && (
            <p className="mt-1 flex items-center gap-2">
              <MapPin size={17} aria-hidden className="text-accent shrink-0" />
              <span className="truncate">{t('at_your_place')}</span>
            </p>
          )}
        </>
      }
    >
      {bookingStatus === 'pending' && <AnswerButtons booking={booking} />}
    </BookingItemCard>
  );
});

function RequestMenu({ booking }: { booking: BookingDetailsContent }) {
  const { id, readableId = '', bookingStatus, isRepeated } = booking;
  const details = {
    label: t('booking_details'),
    icon: <Eye size={20} aria-hidden />,
    onClick: () => navigator.to(bookingPage(booking)),
  };
  // Built for each booking, but offered only once the booking is no longer pending.
  const invoice = {
    label: t('download_invoice'),
    icon: <FileText size={20} aria-hidden />,
    // A missing isRepeated counts as a single booking and opens the 'regular' invoice.
    onClick: () => openInvoice(isRepeated ? 'series' : 'regular', id),
  };
  // The booking number in the label gives the menu of each card its own name, so that they can be
  // told apart in a long list.
  return (
    <MenuButton
      label={`${t('booking')} #${digits(readableId)}`}
      actions={bookingStatus === 'pending' ? [details] : [details, invoice]}
    />
  );
}
