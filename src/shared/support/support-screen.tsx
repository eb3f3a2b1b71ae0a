/*
 * Puts the support contacts on a page of their own, with a translated title.
 */
import { observer } from 'mobx-react-lite';

import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';

import { SupportContacts } from './support-contacts';

export default observer(function SupportScreen() {
  return (
    <Screen title={t('help_&_support')}>
      <SupportContacts />
    </Screen>
  );
});
