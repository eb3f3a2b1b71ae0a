import { observer } from 'mobx-react-lite';

import { PriceConverter } from '#/shared/money/price-converter';
import { digits, t } from '#/ui/texts';

import { commission } from './commission';
import type { SubscriptionPackage } from './subscription-package';

/** Price and duration of the package `plan`, or the rate of the commission if there is no package. */
export const PlanPrice = observer(function PlanPrice({
  plan,
}: {
  plan?: Pick<SubscriptionPackage, 'price' | 'duration'> | undefined;
}) {
  return (
    <p className="mt-1">
      <b dir="ltr" className="text-over-large">
        {plan ? PriceConverter.exactly(plan.price) : `${digits(commission().rate ?? 0)}%`}
      </b>{' '}
      <span className="text-hint">
        {plan ? `/ ${t('days_count', { count: plan.duration ?? 0 })}` : t('commission_per_booking_order')}
      </span>
    </p>
  );
});
