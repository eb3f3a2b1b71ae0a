import { observer } from 'mobx-react-lite';

import { t } from '#/ui/texts';

import type { Draft, Writable } from './draft';

interface EarlierTextProps {
  draft: Pick<Draft<Writable>, 'isRestored' | 'isUnheard' | 'busy' | 'startOver'>;
  onForget?: () => void;
  /** Used instead of translated texts on pages that open before a language file is loaded. */
  texts?: readonly [notice: string, button: string];
}

/** Notice that a form still holds unsent text from the last time, with a button that deletes this text. */
export const EarlierText = observer(function EarlierText({ draft, onForget, texts }: EarlierTextProps) {
  if (!draft.isRestored || draft.busy) return null;
  const [notice, button] = texts ?? [
    t(draft.isUnheard ? 'earlier_text_not_known' : 'earlier_text_not_saved'),
    t('begin_anew'),
  ];
  const forget = () => {
    onForget?.();
    void draft.startOver();
  };
  return (
    <p className="bg-soft flex flex-wrap items-center justify-between gap-x-3 rounded-xl px-4 py-1">
      <span className="py-2">{notice}</span>
      <button type="button" className="link min-h-11" onClick={forget}>
        {button}
      </button>
    </p>
  );
});
