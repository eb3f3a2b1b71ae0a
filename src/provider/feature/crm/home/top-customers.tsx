import { observer } from 'mobx-react-lite';

import { pages } from '#/provider/pages';
import type { CrmDashboard } from '#/shared/crm/crm-models';
import { PriceConverter } from '#/shared/money/price-converter';
import { firstLetter } from '#/ui/initials';
import { Row, Rows } from '#/ui/rows';
import { t } from '#/ui/texts';

/** Who has spent most. */
export const TopCustomers = observer(function TopCustomers({ dashboard }: { dashboard: CrmDashboard }) {
  const { topCustomers = [] } = dashboard;
  if (topCustomers.length === 0) return null;
  return (
    <Rows title={t('crm_top_customers')}>
      {topCustomers.map(({ id, name = '', totalSpent }, place) => (
        <Row
          key={id ?? place}
          picture={
            <span className="bg-accent/12 grid size-10 place-items-center rounded-full font-medium">
              {firstLetter(name).toUpperCase() || '?'}
            </span>
          }
          title={name}
          value={
            <b dir="ltr" className="text-ink">
              {PriceConverter.inShort(totalSpent)}
            </b>
          }
          {...(id && { to: pages.crmCustomer({ id }) })}
        />
      ))}
    </Rows>
  );
});
