/*
 * Draws amounts over time, one line for each entry of `lines`. `momentsOf` puts the timeline in
 * order, and its `place` then finds the amount for each point.
 */
import { observer } from 'mobx-react-lite';

import { PriceConverter } from '#/shared/money/price-converter';
import { LineChart } from '#/ui/charts/line-chart';
import { t } from '#/ui/texts';

import { momentsOf, namesOf } from './chart-points';

interface BusinessReportLineChartProps {
  timeline: readonly number[] | undefined;
  /** Unit of the timeline: "year", "month" or "day". */
  grain: string | undefined;
  /**
   * `amounts[i]` belongs to `timeline[i]`, so neither array may be sorted or shortened alone.
   */
  lines: readonly { name: string; color: string; amounts: readonly number[] | undefined }[];
}

export const BusinessReportLineChart = observer(function BusinessReportLineChart({
  timeline,
  grain,
  lines,
}: BusinessReportLineChartProps) {
  // For the months [3, 1, 2] with amounts [30, 10, 20], the line gets 10, 20, 30. A year missing
  // from the timeline has place -1, finds no amount and is drawn as 0.
  const moments = momentsOf(timeline, grain);
  if (moments.length === 0) return null;
  return (
    <section className="card p-4">
      <LineChart
        title={t('earning_statistics')}
        show={(amount) => PriceConverter.exactly(amount)}
        showShort={(amount) => PriceConverter.convertPrice(amount, { decimalPointCount: 0 })}
        points={moments.map(({ at }) => namesOf(at, grain))}
        lines={lines.map(({ name, color, amounts = [] }) => ({
          name,
          color,
          values: moments.map(({ place }) => amounts[place] ?? 0),
        }))}
      />
    </section>
  );
});
