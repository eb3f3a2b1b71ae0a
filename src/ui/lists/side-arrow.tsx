import { ChevronLeft, ChevronRight } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { word } from '#/ui/words';

interface SideArrowProps {
  to: 'previous' | 'next';
  onClick: () => void;
}

/**
 * Arrow button that scrolls a row sideways. It is visible while the mouse is over the row, and missing on
 * touch screens.
 */
export const SideArrow = observer(function SideArrow({ to, onClick }: SideArrowProps) {
  const Icon = to === 'next' ? ChevronRight : ChevronLeft;
  return (
    <button
      type="button"
      aria-label={word(to)}
      onClick={onClick}
      className={`icon-button bg-card shadow-card absolute top-1/2 z-1 -mt-5 hidden opacity-0 transition-opacity group-hover:opacity-100 focus-visible:opacity-100 pointer-fine:grid ${to === 'next' ? 'end-2' : 'start-2'}`}
    >
      <Icon size={22} />
    </button>
  );
});
