import { Languages, Moon, Volume2 } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { AuthController } from '#/customer/feature/auth/auth-controller';
import { chooseLanguage } from '#/customer/feature/language/choose-language-bottom-sheet';
import { languages } from '#/shared/language/languages';
import { toggleTheme } from '#/shared/start/dark-theme';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { Switch } from '#/ui/switch';
import { t, texts } from '#/ui/texts';
import { theme } from '#/ui/theme';

const row = 'border-line flex min-h-15 items-center gap-3.5 border-b px-4 py-2 last:border-0';

/** The language, the light or dark look, and the sound of notifications. */
export default observer(function SettingScreen() {
  const auth = find(AuthController);
  const language = languages.find(({ languageCode }) => languageCode === texts.language);
  return (
    <Screen title={t('settings')} cards width={720}>
      <div className="card overflow-hidden">
        <button type="button" onClick={chooseLanguage} className={`hover:bg-hover w-full text-start ${row}`}>
          <Languages size={21} strokeWidth={1.7} className="text-accent shrink-0" aria-hidden />
          <span className="min-w-0 flex-1">{t('language')}</span>
          <span className="text-hint">{language?.languageName}</span>
        </button>
        <div className={row}>
          <Moon size={21} strokeWidth={1.7} className="text-accent shrink-0" aria-hidden />
          <Switch className="min-w-0 flex-1" label={t('dark_mode')} on={theme.dark} onChange={toggleTheme} />
        </div>
        <div className={row}>
          <Volume2 size={21} strokeWidth={1.7} className="text-accent shrink-0" aria-hidden />
          <Switch
            className="min-w-0 flex-1"
            label={t('notification_sound')}
            on={auth.isNotificationActive()}
            onChange={() => auth.toggleNotificationSound()}
          />
        </div>
      </div>
    </Screen>
  );
});
