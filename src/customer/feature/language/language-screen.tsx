/*
 * Shows the language form as a page of its own and passes the choice to `LocalizationController`,
 * which opens the home page afterwards, so nothing here navigates. `fromPage` changes only the
 * frame around the form: "fromOthers" takes away the bar, and "fromSettingsPage" the logo.
 */
import { observer } from 'mobx-react-lite';

import { Images } from '#/customer/images';
import { LanguageForm } from '#/shared/language/language-form';
import { usePressAgain } from '#/ui/press-again';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';

import { LocalizationController } from './localization-controller';

/** Asks for the language, at the first start of all or whenever the customer wants another. */
export default observer(function LanguageScreen({ fromPage }: { fromPage?: string }) {
  usePressAgain();
  const controller = find(LocalizationController);
  // The empty fragment replaces the bar. In other cases the `bar` prop is left out altogether,
  // which leaves the choice to `Screen`.
  const isFirstRun = fromPage === 'fromOthers';
  return (
    <Screen title={t('language')} {...(isFirstRun && { bar: <></> })} width={480}>
      <div className="m-auto flex w-full flex-col gap-10 py-6">
        {fromPage !== 'fromSettingsPage' && (
          <img src={Images.logo} alt="Morvane" width={180} height={34} className="mx-auto" />
        )}
        <LanguageForm
          languages={controller.languages}
          button={t('save')}
          onChosen={(language) => controller.setLanguage(language, { silent: true })}
        >
          <p className="text-hint">{t('you_can_change_language')}</p>
        </LanguageForm>
      </div>
    </Screen>
  );
});
