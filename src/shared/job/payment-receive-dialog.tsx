import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { SharedImages } from '#/shared/images/pictures';
import { PriceConverter } from '#/shared/money/price-converter';
import { Button } from '#/ui/button';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

import { useWhileOpen } from './use-while-open';
import type { WorkBooking } from './work-booking';

/** Opens a sheet that asks whether the customer has paid, and then completes the job. */
export const askForPayment = (work: WorkBooking) =>
  navigator.sheet(<PaymentReceiveDialog work={work} />, {
    title: t('collected_money_from_customer'),
    picture: SharedImages.cod,
    width: 480,
  });

const PaymentReceiveDialog = observer(function PaymentReceiveDialog({ work }: { work: WorkBooking }) {
  const { cashDue, completion } = work;
  useWhileOpen(work);
  const [amount, setAmount] = useState(cashDue);
  // `cashDue` becomes 0 once the payment is saved, so the dialog remembers the amount until the job is
  // completed.
  if (cashDue > 0 && cashDue !== amount) setAmount(cashDue);
  return (
    <div className="px-5 pt-3 pb-5 text-center">
      <p className="text-hint">{t('order_amount')}</p>
      <p dir="ltr" className="text-extra-large font-bold">
        {PriceConverter.exactly(amount)}
      </p>
      <Button
        wide
        className="mt-6"
        busy={completion.isStatusUpdating}
        onClick={() => completion.completePaid()}
      >
        {t('paid_complete_job')}
      </Button>
    </div>
  );
});
