/*
 * Offers the look and language rows and a switch for the notification sound.
 */
import { Volume2 } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { AuthController } from '#/customer/feature/auth/auth-controller';
import { LookRows } from '#/shared/language/look-rows';
import { Switch } from '#/ui/fields/switch';
import { Row, Rows } from '#/ui/lists/rows';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';

/**
 * The switch keeps no state here: its position is what the controller reports at each render, and
 * a change only asks the controller to toggle. Setting a local value as well could make the two
 * disagree.
 */
export default observer(function SettingScreen() {
  const auth = find(AuthController);
  return (
    <Screen title={t('settings')} cards width={720}>
      <Rows>
        <LookRows />
        <Row
          icon={Volume2}
          title={
            <Switch
              label={t('notification_sound')}
              on={auth.isNotificationActive()}
              onChange={() => auth.toggleNotificationSound()}
            />
          }
        />
      </Rows>
    </Screen>
  );
});
