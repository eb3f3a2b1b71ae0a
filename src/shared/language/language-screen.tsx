/*
 * Shows the language form as a whole page and hands the choice to the current side. Its look
 * depends on `fromPage`: 'fromOthers' replaces the bar with an empty one, and the logo appears for
 * each value except 'fromSettingsPage', even if there is none. Errors are left to the form, which
 * catches them.
 */
import { observer } from 'mobx-react-lite';

import { SharedImages } from '#/shared/images/pictures';
import { side } from '#/shared/side/side';
import { usePressAgain } from '#/ui/press-again';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';

import { LanguageForm } from './language-form';
import { offeredLanguages } from './languages';

/** Page to choose the language, for the first start and for later changes. */
export default observer(function LanguageScreen({ fromPage }: { fromPage?: string }) {
  usePressAgain();
  // If this is false, the spread below adds no `bar` prop at all.
  const isFirstRun = fromPage === 'fromOthers';
  return (
    <Screen title={t('language')} {...(isFirstRun && { bar: <></> })} width={480}>
      <div className="m-auto flex w-full flex-col gap-10 py-6">
        {fromPage !== 'fromSettingsPage' && (
          <img src={SharedImages.logo} alt="Morvane" width={180} height={34} className="mx-auto" />
        )}
        <LanguageForm
          languages={offeredLanguages()}
          button={t('save')}
          onChosen={(language) => side().setLanguage(language, { silent: true })}
        >
          <p className="text-hint">{t('you_can_change_language')}</p>
        </LanguageForm>
      </div>
    </Screen>
  );
});
