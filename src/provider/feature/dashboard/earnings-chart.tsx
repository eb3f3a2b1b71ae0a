/*
 * Draws the controller's monthly earnings as bars, with the exact amount for the full display and
 * an amount without decimals where space is short. The controller has already put the months in
 * order and filled the gaps, so each entry becomes one bar.
 */
import { observer } from 'mobx-react-lite';

import { Loaded } from '#/shared/api/loaded';
import { PriceConverter } from '#/shared/money/price-converter';
import { BarChart } from '#/ui/charts/bar-chart';
import { find } from '#/ui/registry';
import { t, texts } from '#/ui/texts';

import { PvDashboardController } from './pv-dashboard-controller';

/** Bar chart of the earnings in the last twelve months. */
export const EarningsChart = observer(function EarningsChart() {
  const { earnings } = find(PvDashboardController);
  const name = (month: Date, options: Intl.DateTimeFormatOptions) =>
    new Intl.DateTimeFormat(texts.language, options).format(month);
  // Hides the card if no month has earnings. While there is no value yet, the condition is
  // undefined and the card stays, so that Loaded can handle the waiting and the failure.
  if (earnings.value?.every(({ total }) => total === 0)) return null;
  return (
    <section className="card p-4">
      <Loaded load={earnings}>
        {(months) => (
          <BarChart
            title={t('earnings_by_month')}
            show={(total) => PriceConverter.exactly(total)}
            showShort={(total) => PriceConverter.convertPrice(total, { decimalPointCount: 0 })}
            bars={months.map(({ month, total }) => ({
              label: name(month, { month: 'short' }),
              name: name(month, { month: 'long', year: 'numeric' }),
              value: total,
            }))}
          />
        )}
      </Loaded>
    </section>
  );
});
