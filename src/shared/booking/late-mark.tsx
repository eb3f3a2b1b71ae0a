import { TriangleAlert } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { t } from '#/ui/texts';

import { isLate } from './start-time';

/** Warning on a job that should have started by now. */
export const LateMark = observer(function LateMark({ due }: { due: Date | undefined }) {
  if (!due || !isLate(due)) return null;
  return (
    <span className="text-small flex items-center gap-1.5">
      <TriangleAlert size={15} aria-hidden className="text-secondary shrink-0" />
      {t('not_begun_yet')}
    </span>
  );
});
