/*
 * Draws a badge icon with a translated label for screen readers. A given `className` replaces the
 * default `shrink-0`.
 */
import { BadgeCheck } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { t } from '#/ui/texts';

interface VerifiedMarkProps {
  size?: number;
  className?: string;
}

export const VerifiedMark = observer(function VerifiedMark({
  size = 16,
  className = 'shrink-0',
}: VerifiedMarkProps) {
  return <BadgeCheck size={size} aria-label={t('verified')} className={`text-verified ${className}`} />;
});
