/*
 * Puts the support contacts on a customer screen with a translated title, without loading or
 * keeping anything itself.
 */
import { observer } from 'mobx-react-lite';

import { CustomerScreen } from '#/customer/common/customer-screen';
import { t } from '#/ui/texts';

import { SupportContacts } from './support-contacts';

export default observer(function SupportScreen() {
  return (
    <CustomerScreen title={t('help_&_support')}>
      <SupportContacts />
    </CustomerScreen>
  );
});
