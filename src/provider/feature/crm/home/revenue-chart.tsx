/*
 * Draws a bar chart with two bars per point, one for the provider's own customers and one for the
 * marketplace, and draws nothing when the dashboard has no points. The labels go through
 * `namesOf`, the amounts set the scale, and `ChartFrame` gets both along with functions that turn
 * a place in `points` into text, legend and bars. The index `kind` picks an amount, its name and
 * its colour alike, so `amounts` and `kinds` must keep the same order.
 */
import { observer } from 'mobx-react-lite';

import type { CrmDashboard } from '#/shared/crm/crm-models';
import { PriceConverter } from '#/shared/money/price-converter';
import { ChartFrame, scaleOf } from '#/ui/charts/chart-frame';
import { locales, t, texts } from '#/ui/texts';

import { workColors } from './revenue';

/** Chart of the revenue per day or month, from the provider's own customers and from the marketplace. */
export const RevenueChart = observer(function RevenueChart({ dashboard }: { dashboard: CrmDashboard }) {
  // A missing amount counts as 0, so both bars have a number to work with.
  const points = (dashboard.chart ?? []).map(({ label = '', crm = 0, marketplace = 0 }) => ({
    ...namesOf(label),
    amounts: [crm, marketplace],
  }));
  if (points.length === 0) return null;
  // The scale follows the largest single amount, not the sum of a point, because the bars stand
  // side by side: with 300 and 200 it is made for 300.
  const lines = scaleOf(Math.max(...points.flatMap(({ amounts }) => amounts)));
  // The last line marks the full height. If it is 400, an amount of 100 becomes a bar of 25%.
  const top = lines.at(-1) ?? 1;
  const kinds = [
    { name: t('crm_revenue_crm'), color: workColors.crm },
    { name: t('crm_revenue_marketplace'), color: workColors.marketplace },
  ];
  const amountOf = (place: number, kind: number) => PriceConverter.exactly(points[place]?.amounts[kind]);
  return (
    <section className="card p-4">
      <ChartFrame
        title={t('crm_revenue_chart')}
        points={points}
        lines={lines}
        showShort={(amount) => PriceConverter.convertPrice(amount, { decimalPointCount: 0 })}
        say={(place) => kinds.map(({ name }, kind) => `${name} ${amountOf(place, kind)}`).join(', ')}
        beside={(place) => (
          <span aria-hidden className="text-hint text-small">
            {points[place]?.name}
          </span>
        )}
        below={(place) => (
          <ul aria-hidden className="mt-2 flex flex-wrap gap-x-5 gap-y-1">
            {kinds.map(({ name, color }, kind) => (
              <li key={name} className="flex items-baseline gap-1.5">
                <span className="size-3 translate-y-px rounded-md" style={{ background: color }} />
                <span className="text-small">{name}</span>
                <b dir="ltr">{amountOf(place, kind)}</b>
              </li>
            ))}
          </ul>
        )}
      >
        {(place) => (
          <div className="absolute inset-0 flex items-end">
            {points.map(({ name, amounts }, index) => (
              <span
                key={name}
                className={`flex h-full min-w-0 flex-1 items-end justify-center gap-0.5 ${index === place && points.length > 1 ? 'bg-hover' : ''}`}
              >
                {amounts.map((amount, kind) => (
                  <span
                    key={kinds[kind]?.name}
                    style={{
                      height: `${(amount / top) * 100}%`,
                      minHeight: amount > 0 ? 2 : 0,
                      background: kinds[kind]?.color,
                    }}
                    className={`rounded-t-[2px] ${points.length < 16 ? 'w-[7px]' : 'w-[3px]'}`}
                  />
                ))}
              </span>
            ))}
          </div>
        )}
      </ChartFrame>
    </section>
  );
});

/**
 * Returns a short and a long name for a point of the chart. The server's name is a day or a month, such as
 * "2027-01-05" or "2027-01".
 */
function namesOf(label: string) {
  // "2027-01" matches without a day, so `day` is undefined. A label of another form gives no match
  // at all and is shown as it came.
  const [, year, month, day] = /^(\d{4})-(\d\d)(?:-(\d\d))?$/.exec(label) ?? [];
  if (!month) return { label, name: label };
  // `Date` counts months from 0, so "2027-01-05" becomes `new Date(2027, 0, 5)`. Building it from
  // numbers gives midnight in local time. Parsing the text would give midnight in UTC, which is
  // still 4 January west of it.
  const date = new Date(Number(year), Number(month) - 1, Number(day ?? 1));
  const write = (options: Intl.DateTimeFormatOptions) =>
    new Intl.DateTimeFormat(locales[texts.language], options).format(date);
  // The long name of a month includes the year. The bars use `name` as their key, so January 2026
  // and January 2027 stay apart.
  return day
    ? { label: write({ day: 'numeric', month: 'short' }), name: write({ day: 'numeric', month: 'long' }) }
    : { label: write({ month: 'short' }), name: write({ month: 'long', year: 'numeric' }) };
}
