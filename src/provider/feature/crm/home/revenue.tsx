/*
 * Shows the revenue of a dashboard as a card with the total on top and one half for each source
 * below. It also owns `workColors`, which the revenue chart uses too, so a source has the same
 * colour in both places and a change here changes both.
 */
import { observer } from 'mobx-react-lite';

import type { CrmDashboard } from '#/shared/crm/crm-models';
import { PriceConverter } from '#/shared/money/price-converter';
import { t } from '#/ui/texts';

/** Colours for work from the provider's own customers (`crm`) and from the marketplace. */
export const workColors = { crm: '#16a34a', marketplace: '#2563eb' } as const;

/** Revenue of the period, in total and by source. */
export const RevenueCard = observer(function RevenueCard({ dashboard }: { dashboard: CrmDashboard }) {
  // The total is taken as the server gives it and isn't added up from the halves. Without
  // `revenue` all three are undefined and go to `PriceConverter` like that.
  const { crmCollected, marketplaceEarning, total } = dashboard.revenue ?? {};
  return (
    <section className="bg-filled text-on-primary flex flex-col justify-between gap-4 rounded-xl p-4">
      <div>
        <h2>{t('crm_total_revenue')}</h2>
        <p dir="ltr" className="text-huge text-start leading-snug font-bold">
          {PriceConverter.inShort(total)}
        </p>
      </div>
      <div className="large-letters:grid-cols-1 grid grid-cols-2 gap-4">
        <Half color={workColors.crm} label={t('crm_revenue_crm')} amount={crmCollected} />
        <Half
          color={workColors.marketplace}
          label={t('crm_revenue_marketplace')}
          amount={marketplaceEarning}
        />
      </div>
    </section>
  );
});

interface HalfProps {
  color: string;
  label: string;
  amount: number | undefined;
}

/**
 * The dot ties the amount to its colour in the chart. It is hidden from screen readers, since the
 * label already names the source.
 */
const Half = ({ color, label, amount }: HalfProps) => (
  <div className="flex gap-2">
    <span
      aria-hidden
      className="mt-1.5 size-2.5 shrink-0 rounded-full ring-2 ring-white/80"
      style={{ background: color }}
    />
    <div className="min-w-0">
      <b dir="ltr" className="text-large">
        {PriceConverter.inShort(amount)}
      </b>
      <p className="text-small opacity-95">{label}</p>
    </div>
  </div>
);
