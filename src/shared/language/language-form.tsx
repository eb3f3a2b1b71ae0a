import { observer } from 'mobx-react-lite';
import { type ReactNode, useState } from 'react';

import { Button } from '#/ui/button';
import { Choice } from '#/ui/fields/choice';
import { showMessage } from '#/ui/messages';
import { t, texts } from '#/ui/texts';
import { word } from '#/ui/words';

import type { LanguageModel } from './language-model';

interface LanguageFormProps {
  languages: readonly LanguageModel[];
  button: string;
  /** Called with the chosen language, to switch the app to it. */
  onChosen: (language: LanguageModel) => Promise<unknown>;
  children?: ReactNode;
}

/** Form to choose the app's language. Nothing changes until the button is pressed. */
export const LanguageForm = observer(function LanguageForm(props: LanguageFormProps) {
  const { languages, button, onChosen, children } = props;
  const [code, setCode] = useState(texts.language);
  const chosen = languages.find(({ languageCode }) => languageCode === code) ?? languages[0];

  const save = async () => {
    if (!chosen) return;
    try {
      await onChosen(chosen);
    } catch {
      // The texts couldn't be downloaded. Browsers download them when a language is first chosen.
      showMessage(word('check_connection'));
    }
  };

  return (
    <div className="flex flex-col gap-5">
      <Choice
        label={t('select_language')}
        look="cards"
        value={chosen?.languageCode}
        onChange={setCode}
        options={languages.map(({ languageCode, languageName, imageUrl }) => ({
          value: languageCode,
          label: languageName,
          icon: (
            <img src={imageUrl} alt="" width={32} height={32} className="size-8 rounded-full object-cover" />
          ),
        }))}
      />
      {children}
      <Button wide onClick={save}>
        {button}
      </Button>
    </div>
  );
});
