/*
 * Lists three settings as rows. The screen keeps no state itself: the shown values come from
 * `texts`, `theme` and AuthController, and each control calls a function that changes them there.
 * Language is a row to click, while the other two hold a switch as their title.
 */
import { Languages, Moon, Volume2 } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { AuthController } from '#/customer/feature/auth/auth-controller';
import { chooseLanguage } from '#/customer/feature/language/choose-language-bottom-sheet';
import { languages } from '#/shared/language/languages';
import { toggleTheme } from '#/shared/start/dark-theme';
import { find } from '#/ui/registry';
import { Row, Rows } from '#/ui/rows';
import { Screen } from '#/ui/screen';
import { Switch } from '#/ui/switch';
import { t, texts } from '#/ui/texts';
import { theme } from '#/ui/theme';

/** The language, the light or dark look, and the sound of notifications. */
export default observer(function SettingScreen() {
  const auth = find(AuthController);
  // Undefined if no entry has the current code; the row then gets no value but can still be
  // clicked to choose a language.
  const language = languages.find(({ languageCode }) => languageCode === texts.language);
  return (
    <Screen title={t('settings')} cards width={720}>
      <Rows>
        <Row icon={Languages} title={t('language')} value={language?.languageName} onClick={chooseLanguage} />
        <Row icon={Moon} title={<Switch label={t('dark_mode')} on={theme.dark} onChange={toggleTheme} />} />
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
