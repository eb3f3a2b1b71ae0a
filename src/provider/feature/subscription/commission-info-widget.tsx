/*
 * Words the commission as a sentence and shows it on a card with the rate. The rate comes from
 * `commission()`, which puts a provider's own agreement before the default.
 */
import { observer } from 'mobx-react-lite';

import { configuration } from '#/provider/api/configuration';
import { digits, t } from '#/ui/texts';

import { commission } from './commission';

/**
 * Also used by the sheet of plans. A missing rate is shown as 0 percent.
 */
export function commissionText() {
  const { rate = 0 } = commission();
  const { businessName = 'Morvane' } = configuration();
  return t('provider_will_pay', { percent: rate, business: businessName });
}

export const CommissionInfoWidget = observer(function CommissionInfoWidget() {
  const { rate = 0 } = commission();
  return (
    <section className="card p-5">
      <h2 className="text-brand text-large font-bold">{t('commission_base')}</h2>
      <p className="mt-2 flex flex-wrap items-baseline gap-x-2">
        <b className="text-huge leading-snug">{digits(rate)}%</b>
        {t('commission_per_booking_order')}
      </p>
      <p className="text-hint mt-2">{commissionText()}</p>
    </section>
  );
});
