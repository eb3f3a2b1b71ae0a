/*
 * Shows one row that names the current language and opens the sheet to change it, and one row that
 * holds the switch for the dark theme.
 */
import { Languages, Moon } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { toggleTheme } from '#/shared/start/dark-theme';
import { Switch } from '#/ui/fields/switch';
import { Row } from '#/ui/lists/rows';
import { t, texts } from '#/ui/texts';
import { theme } from '#/ui/theme';

import { chooseLanguage } from './choose-language-bottom-sheet';
import { languages } from './languages';

/** Menu rows for the language and the dark theme. */
export const LookRows = observer(function LookRows() {
  // Searches all languages, not just the offered ones, so a serviceman's current language is named
  // even if it is no longer offered.
  const language = languages.find(({ languageCode }) => languageCode === texts.language);
  return (
    <>
      <Row icon={Languages} title={t('language')} value={language?.languageName} onClick={chooseLanguage} />
      <Row icon={Moon} title={<Switch label={t('dark_mode')} on={theme.dark} onChange={toggleTheme} />} />
    </>
  );
});
