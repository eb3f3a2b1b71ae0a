/*
 * Renders a small pill with a crown icon and the translated `pro` text; the icon is hidden from
 * screen readers.
 */
import { Crown } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { t } from '#/ui/texts';

/** Badge on a benefit from the customer's plan. */
export const ProBadge = observer(function ProBadge() {
  return (
    <span className="text-tiny inline-flex items-center gap-1 rounded-full bg-linear-to-l from-[#7a3fd6] to-[#6a2fc4] px-2 py-0.5 font-medium text-white">
      <Crown size={11} aria-hidden />
      {t('pro')}
    </span>
  );
});
