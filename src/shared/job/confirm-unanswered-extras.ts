import { extraTitle } from '#/shared/booking/extra-line';
import { isPending, totalOf } from '#/shared/booking/extra-model';
import { PriceConverter } from '#/shared/money/price-converter';
import { confirm } from '#/ui/panels/confirm';
import { t } from '#/ui/texts';

import type { WorkBooking } from './work-booking';

/**
 * Asks before a job is finished while extra work still waits for the customer's approval, as the customer
 * can't approve it afterwards.
 */
export async function confirmUnansweredExtras(work: WorkBooking) {
  const waiting = () => work.booking?.extras?.filter(isPending) ?? [];
  const asked = waiting();
  if (asked.length === 0) return true;
  return confirm({
    title: t('extra_work_unanswered'),
    description: t('extra_work_unanswered_hint', {
      items: asked.map(extraTitle).join(', '),
      amount: PriceConverter.exactly(totalOf(asked)),
    }),
    yes: t('finish_without_it'),
    no: t('wait_for_answer'),
    isOver: () => asked.some(({ id }) => !waiting().some((extra) => extra.id === id)),
  });
}
