/*
 * Lists the top customers of a dashboard in the order the server gives, each with the amount spent
 * and a link to the customer's page.
 */
import { observer } from 'mobx-react-lite';

import { pages } from '#/provider/pages';
import type { CrmDashboard } from '#/shared/crm/crm-models';
import { PriceConverter } from '#/shared/money/price-converter';
import { Row, Rows } from '#/ui/lists/rows';
import { t } from '#/ui/texts';

import { CustomerInitial } from '../people/customer-initial';

/** The customers who have spent the most. */
export const TopCustomers = observer(function TopCustomers({ dashboard }: { dashboard: CrmDashboard }) {
  // A missing list counts as empty, and then the title isn't shown either. A customer without an
  // id still gets a row, with its place as the key, but no link.
  const { topCustomers = [] } = dashboard;
  if (topCustomers.length === 0) return null;
  return (
    <Rows title={t('crm_top_customers')}>
      {topCustomers.map(({ id, name = '', totalSpent }, place) => (
        <Row
          key={id ?? place}
          picture={<CustomerInitial name={name} />}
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
