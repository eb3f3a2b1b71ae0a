/*
 * Groups the shared `LookRows` with a link to the notification settings. The screen holds no state
 * and loads nothing, so it needs no refresh; the rows bring their own behaviour.
 */
import { BellRing } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { pages } from '#/provider/pages';
import { LookRows } from '#/shared/language/look-rows';
import { Row, Rows } from '#/ui/lists/rows';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';

/** Settings for the language, the dark mode and notifications. */
export default observer(function PreferencesScreen() {
  return (
    <Screen title={t('preferences')} cards width={720}>
      <Rows>
        <LookRows />
        <Row icon={BellRing} title={t('notification_channel')} to={pages.notificationSettings({})} />
      </Rows>
    </Screen>
  );
});
