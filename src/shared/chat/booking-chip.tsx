/*
 * Draws a link strip that leads from a chat to its booking. The target page is worked out first,
 * and without one nothing is requested or shown. The loaded booking only adds its number and
 * status to the label and can refine the target, so the link already works while the answer is
 * pending.
 */
import { ChevronRight, ReceiptText } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { askForOne } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { findBooking } from '#/shared/booking/get-booking';
import { useFresh } from '#/shared/news/use-fresh';
import { type Of, one, record, text } from '#/shared/records/record';
import { side } from '#/shared/side/side';
import { PageLink } from '#/ui/page-link';
import { digits, t, translate } from '#/ui/texts';

const BookingInShort = record({
  readableId: text,
  bookingStatus: text,
  /** The whole repeated booking, if this booking is one visit of it. */
  booking: one(record({ id: text })),
});
type BookingInShort = Of<typeof BookingInShort>;

/** Link to the booking that the chat is about. */
export const BookingChip = observer(function BookingChip({ id }: { id: string }) {
  const [booking] = useState(() => new Load<BookingInShort>());
  const { readableId, bookingStatus, booking: series } = booking.value ?? {};
  // The second argument turns true once the loaded record has a nested `booking`, so the target
  // can change after the answer arrives.
  const page = side().links.booking?.(id, series !== undefined);
  useFresh(
    () =>
      page && booking.from(async () => (await askForOne(findBooking(id), BookingInShort.read)) ?? undefined),
    ['booking'],
  );

  // Must stay below the hooks, because React needs them to run in the same order on each render.
  if (!page) return null;
  // The leading space is part of the string because JSX drops the line breaks between the label's
  // parts.
  const number = readableId ? ` #${digits(readableId)}` : '';
  const status = bookingStatus ? ` · ${translate(bookingStatus)}` : '';
  return (
    <PageLink
      to={page}
      className="bg-accent/10 flex min-h-11 shrink-0 items-center gap-2 px-4 py-2 outline-offset-[-2px]"
    >
      <ReceiptText size={18} aria-hidden className="text-accent shrink-0" />
      <span className="min-w-0 flex-1 truncate font-medium">
        {t('booking')}
        {number}
        {status}
      </span>
      <span className="text-brand flex shrink-0 items-center font-bold">
        {t('rt_view')}
        <ChevronRight size={18} aria-hidden />
      </span>
    </PageLink>
  );
});
