/*
 * Shows an info button that opens the given lines as a bulleted list in a sheet.
 */
import { Info } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

/** Button that opens a short explanation of the page. */
export const HowToUse = observer(function HowToUse({ lines }: { lines: readonly string[] }) {
  // Each line serves as its own key, so the lines passed in have to differ from one another.
  const open = () =>
    navigator.sheet(
      <ul className="list-disc space-y-2.5 py-4 ps-10 pe-5">
        {lines.map((line) => (
          <li key={line}>{line}</li>
        ))}
      </ul>,
      { title: t('how_to_use'), width: 480 },
    );
  return (
    <button type="button" aria-label={t('how_to_use')} onClick={open} className="icon-button size-11">
      <Info size={22} />
    </button>
  );
});
