/*
 * Shows the extra work of a customer's own regular booking, split into items that wait for an
 * answer and items that have one. The split drives the whole card: waiting items bring the
 * outline, the hint, the buttons and the price preview, while answered ones are plain lines below.
 * The buttons change nothing here; they pass the booking, and for single items the extra, to
 * functions that ask the customer first.
 */
import { CheckCheck, Wrench } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { AmountLine } from '#/shared/booking/amount-line';
import { ExtraLine } from '#/shared/booking/extra-line';
import { extrasOf, isPending, totalOf } from '#/shared/booking/extra-model';
import type { ShownBooking } from '#/shared/booking/shown-booking';
import { PriceConverter } from '#/shared/money/price-converter';
import { Button } from '#/ui/button';
import { t } from '#/ui/texts';

import { askToApprove, askToApproveAll, askToReject } from './ask-about-extra';
import { isOwn } from './may-do';

/** Extra work of a booking. The items that wait for the customer's approval come first. */
export const CuExtrasPendingCard = observer(function CuExtrasPendingCard({ shown }: { shown: ShownBooking }) {
  const { booking = {} } = shown;
  // A booking without a total counts as 0, so that the sums below don't become NaN.
  const { totalBookingAmount = 0 } = booking;
  const extras = extrasOf(booking);
  // Series, single visits and bookings that belong to somebody else get no card at all, not even
  // for extras that are already answered.
  if (extras.length === 0 || shown.kind !== 'regular' || !isOwn(booking)) return null;
  const pending = extras.filter(isPending);
  // Everything that isn't pending, in its former order. `includes` compares by identity, which
  // works because `pending` holds the same objects as `extras`.
  const answered = extras.filter((extra) => !pending.includes(extra));
  // The preview adds this to the current total: with a total of 100 and pending extras of 20 and
  // 15, it shows 100, + 35 and 135. The button that approves all shows the same 35.
  const sum = totalOf(pending);
  const isAsked = pending.length > 0;
  // With one pending item, its own approve button is the filled one and there is no button for
  // all. From two on, the single buttons are only outlined and the button for all appears below
  // the sums.
  const hasSeveral = pending.length > 1;
  return (
    <section className={`card p-4 ${isAsked ? 'outline-warning outline-2 -outline-offset-2' : ''}`}>
      <h2 className="text-large flex items-center gap-2 font-bold">
        <Wrench size={20} aria-hidden className={isAsked ? 'text-secondary' : 'text-accent'} />
        {t(isAsked ? 'cu_extras_pending_title' : 'extras_title')}
      </h2>
      {isAsked && <p className="text-hint mt-0.5">{t('cu_extras_pending_hint')}</p>}
      <ul className="mt-3">
        {pending.map((extra) => (
          <ExtraLine key={extra.id} extra={extra}>
            <div className="mt-3 flex gap-3 *:flex-1">
              <Button look="soft" about={`extra-${extra.id}`} onClick={() => askToReject(shown, extra)}>
                {t('cu_extra_reject')}
              </Button>
              <Button
                look={hasSeveral ? 'outlined' : 'filled'}
                about={`extra-${extra.id}`}
                onClick={() => askToApprove(shown, extra)}
              >
                {t('cu_extra_approve')}
              </Button>
            </div>
          </ExtraLine>
        ))}
      </ul>
      {isAsked && (
        <dl className="border-line mt-3 flex flex-col gap-1.5 border-t pt-3">
          <AmountLine label={t('cu_extra_current_total')} amount={totalBookingAmount} />
          <AmountLine sign="+" label={t('cu_extra_pending_sum')} amount={sum} />
          <AmountLine strong label={t('cu_extra_new_total')} amount={totalBookingAmount + sum} />
        </dl>
      )}
      {hasSeveral && (
        <Button
          wide
          className="mt-4"
          icon={<CheckCheck size={19} aria-hidden />}
          onClick={() => askToApproveAll(shown)}
        >
          {t('cu_extra_approve_all')} ({PriceConverter.exactly(sum)})
        </Button>
      )}
      {answered.length > 0 && (
        <ul className={isAsked ? 'border-line mt-3 border-t pt-3' : ''}>
          {answered.map((extra) => (
            <ExtraLine key={extra.id} extra={extra} />
          ))}
        </ul>
      )}
    </section>
  );
});
