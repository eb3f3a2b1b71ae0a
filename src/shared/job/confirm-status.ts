import type { BookingStatus } from '#/shared/booking/booking-model';
import { cancelDateQuestion } from '#/shared/booking/cancel-date';
import { SharedImages } from '#/shared/images/pictures';
import { PriceConverter } from '#/shared/money/price-converter';
import { confirm } from '#/ui/panels/confirm';
import { t } from '#/ui/texts';

import type { WorkBooking } from './work-booking';

type Due = Pick<WorkBooking, 'cashDue'>;
type Cash = Pick<WorkBooking, 'cashDue' | 'earlyCash'>;

/**
 * Returns a hint to show before a job is finished: how much cash to take, or that the customer still has to
 * transfer the money. Undefined if neither applies.
 */
export function unpaidHint(
  work: WorkBooking,
  cashText: 'cash_counts_as_received' | 'take_cash_first',
  { cashDue }: Due = work,
) {
  if (cashDue > 0) return t(cashText, { amount: PriceConverter.exactly(cashDue) });
  return work.awaitsTransfer ? t('no_transfer_yet') : undefined;
}

/** Asks, if needed, before a booking is cancelled or completed, as neither can be undone. */
export async function confirmStatus(work: WorkBooking, status: BookingStatus | undefined, cash: Cash = work) {
  if (status === 'canceled') return askToCancel(work, cash);
  return (
    status !== 'completed' || !unpaidHint(work, 'cash_counts_as_received', cash) || confirmJobDone(work, cash)
  );
}

export const confirmJobDone = (work: WorkBooking, due: Due = work) =>
  confirm({
    title: t('is_the_job_done'),
    // This is a function, because the amount can change while the dialog is open.
    description: () => unpaidHint(work, 'cash_counts_as_received', due),
    yes: t('finish_work'),
  });

/** Asks whether the cash was received, because a paid visit can't be changed any more. */
export const confirmCashReceived = ({ cashDue }: Due) =>
  confirm({
    title: t('collected_money_from_customer'),
    description: t('paid_date_is_closed', { amount: PriceConverter.exactly(cashDue) }),
    yes: t('yes_received'),
  });

function askToCancel({ kind, booking = {} }: WorkBooking, cash: Cash) {
  const isDate = kind === 'occurrence';
  const texts = () => [
    // Morvane refunds the customer, so the provider must not hand the cash back.
    cash.earlyCash > 0 && t('cancelled_cash_is_owed', { amount: PriceConverter.exactly(cash.earlyCash) }),
    t(isDate ? 'once_you_cancel_the_request' : 'customer_loses_booking'),
  ];
  return confirm({
    picture: SharedImages.warning,
    title: isDate ? cancelDateQuestion(booking) : t('are_you_sure_to_cancel_your_order'),
    description: () => texts().filter(Boolean).join(' '),
    yes: t('yes_cancel'),
    no: t('not_now'),
    danger: true,
  });
}
