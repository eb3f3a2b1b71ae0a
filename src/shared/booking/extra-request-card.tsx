/*
 * Shows a request for extra work as a card in a chat, with buttons to approve or reject it where
 * the side offers them. The request's own status isn't enough, because the job may have ended
 * since. While the request is pending, a hook loads the booking's status, and that turns pending
 * into "unanswered" once the job is completed or canceled. Until the status has loaded, the
 * request stands as it was sent.
 */
import { Wrench } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useId, useState } from 'react';

import { ask } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { PriceConverter } from '#/shared/money/price-converter';
import { useFresh } from '#/shared/news/use-fresh';
import { type Of, record, text, under } from '#/shared/records/record';
import { side } from '#/shared/side/side';
import { Button } from '#/ui/button';
import { digits, t } from '#/ui/texts';

import { ExtraStatusChip, extraTitle } from './extra-line';
import { type ExtraRequest, extrasOf, currentStatus, totalOf } from './extra-model';
import { getBooking } from './get-booking';

interface ExtraRequestCardProps {
  request: ExtraRequest;
  /**
   * Hides the buttons, even on a side that can answer.
   */
  isMine: boolean;
  onAnswered: () => Promise<unknown>;
}

/** Chat message that asks for extra work: the customer can approve or reject it, others see the answer. */
export const ExtraRequestCard = observer(function ExtraRequestCard({
  request,
  isMine,
  onAnswered,
}: ExtraRequestCardProps) {
  const { readableId, total = 0 } = request;
  const bookingStatus = useBookingStatus(request);
  // A missing status counts as pending, as it does in useBookingStatus, so that the card and the
  // loading agree on whether the request is open.
  const status = currentStatus(request.status ?? 'pending', bookingStatus);
  // The items get the same booking status as the request. Otherwise, after the job ended, pending
  // items would no longer match an "unanswered" request and would drop out of the total.
  const items = extrasOf({ extras: request.items, bookingStatus });
  // The total of a request for extra work only counts items that have the request's own status. For example,
  // it leaves out a rejected item if the others were approved.
  const counted = items.filter((extra) => extra.status === status);
  // Whether this exists decides what an open request shows: buttons, or a note that the customer
  // has yet to answer.
  const { extraAnswers } = side();
  const isOpen = status === 'pending';
  const list = useId();
  // If no item has the request's status, the total sent with the request is shown, or 0 if there
  // is none.
  return (
    <section className="bg-card border-brand/40 rounded-xl border p-3">
      <div className="flex items-center gap-2">
        <Wrench size={18} aria-hidden className="text-accent shrink-0" />
        <h2 className="text-small min-w-0 flex-1 font-medium">{t('extra_request')}</h2>
        <ExtraStatusChip status={status} />
      </div>
      {readableId && (
        <p className="text-small text-hint mt-1">
          {t('booking')} #{digits(readableId)}
        </p>
      )}
      <ul id={list} className="mt-2 flex flex-col gap-1">
        {items.map((extra, index) => (
          <li key={extra.id ?? index} className="flex flex-wrap items-center justify-between gap-x-3">
            <span className="min-w-0 wrap-anywhere">{extraTitle(extra)}</span>
            {extra.status !== status && <ExtraStatusChip status={extra.status} />}
            <span dir="ltr" className="shrink-0">
              {PriceConverter.exactly(extra.total)}
            </span>
          </li>
        ))}
      </ul>
      <p className="border-line mt-2 flex justify-between gap-3 border-t pt-2 font-bold">
        <span>{t('crm_total')}</span>
        <span dir="ltr">{PriceConverter.exactly(counted.length > 0 ? totalOf(counted) : total)}</span>
      </p>
      {isOpen && extraAnswers && !isMine && (
        <div className="mt-3 flex gap-2.5 *:flex-1">
          <Button look="soft" about={list} onClick={() => extraAnswers.reject(request, onAnswered)}>
            {t('cu_extra_reject')}
          </Button>
          <Button about={list} onClick={() => extraAnswers.approve(request, onAnswered)}>
            {t('cu_extra_approve')}
          </Button>
        </div>
      )}
      {isOpen && !extraAnswers && (
        <p className="text-small text-hint mt-1.5">{t('extra_waiting_customer')}</p>
      )}
    </section>
  );
});

const Booking = record({ bookingStatus: text });

/**
 * Loads the booking's status while a request for extra work is unanswered, as the chat message doesn't
 * contain this status.
 */
function useBookingStatus({ bookingId = '', status = 'pending' }: ExtraRequest) {
  // The initializer function runs once per mounted card, so later renders keep the same loader and
  // its value.
  const [booking] = useState(() => new Load<Of<typeof Booking>>());
  const look = () => {
    // For a serviceman, the booking is read from under a "booking" key; for other sides, the
    // content is the booking itself.
    const read = side().role === 'serviceman' ? under('booking', Booking) : Booking.read;
    return booking.from(() => ask(getBooking('regular', bookingId), read));
  };
  // Nothing is requested without a booking id or once the request has been answered.
  useFresh(() => bookingId && status === 'pending' && look(), ['booking']);
  return booking.value?.bookingStatus;
}
