/*
 * Opens a sheet with the language form, offering the languages that the current user may choose.
 * The sheet stays open until the switch has succeeded.
 */
import { observer } from 'mobx-react-lite';

import { side } from '#/shared/side/side';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

import { LanguageForm } from './language-form';
import { offeredLanguages } from './languages';

const ChooseLanguageBottomSheet = observer(function ChooseLanguageBottomSheet() {
  const layer = useLayer();
  return (
    <div className="px-5 pt-6 pb-5">
      <LanguageForm
        languages={offeredLanguages()}
        button={t('select')}
        onChosen={async (language) => {
          // If this rejects, the sheet isn't closed, and `LanguageForm` shows its message over it.
          await side().setLanguage(language);
          layer.close();
        }}
      />
    </div>
  );
});

export const chooseLanguage = () =>
  navigator.sheet(<ChooseLanguageBottomSheet />, { title: t('select_language'), hideTitle: true });
