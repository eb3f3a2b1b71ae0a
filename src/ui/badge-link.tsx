import type { LucideIcon } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { Badge } from './badge';
import { PageLink } from './page-link';
import { digits } from './texts';

interface BadgeLinkProps {
  icon: LucideIcon;
  label: string;
  /** Number of new items on the linked page. */
  count: number;
  to: string;
  className?: string;
}

/** Icon that links to a page and shows the number of new items there. For dark headers. */
export const BadgeLink = observer(function BadgeLink({
  icon: Icon,
  label,
  count,
  to,
  className = '',
}: BadgeLinkProps) {
  return (
    <PageLink
      to={to}
      label={count > 0 ? `${label}: ${digits(count)}` : label}
      className={`grid size-11 shrink-0 place-items-center rounded-full outline-white ${className}`}
    >
      <Badge count={count}>
        <Icon size={24} strokeWidth={1.8} />
      </Badge>
    </PageLink>
  );
});
