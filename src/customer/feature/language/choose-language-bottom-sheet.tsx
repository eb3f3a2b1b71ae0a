/*
 * Offers the languages in a sheet over the current page and hands the choice to
 * `LocalizationController`, which also reopens the home page.
 */
import { observer } from 'mobx-react-lite';

import { LanguageForm } from '#/shared/language/language-form';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { LocalizationController } from './localization-controller';

const ChooseLanguageBottomSheet = observer(function ChooseLanguageBottomSheet() {
  const layer = useLayer();
  const controller = find(LocalizationController);
  return (
    <div className="px-5 pt-6 pb-5">
      <LanguageForm
        languages={controller.languages}
        button={t('select')}
        onChosen={async (language) => {
          // The sheet closes only after the switch; if that throws, it stays open. Without
          // `silent`, a failed save on the server shows a message.
          await controller.setLanguage(language);
          layer.close();
        }}
      />
    </div>
  );
});

export const chooseLanguage = () =>
  navigator.sheet(<ChooseLanguageBottomSheet />, { title: t('select_language'), hideTitle: true });
