import { type MouseEvent, type ReactNode, useContext } from 'react';

import { LeadsAway, leaving } from './leaving';
import { navigator } from './navigator';

interface PageLinkProps {
  /** The page's address. */
  to: string;
  /** Names a link that is only a picture. */
  label?: string;
  className?: string;
  /** What a tap does before the page opens. False keeps it closed. */
  onOpen?: () => unknown;
  children: ReactNode;
}

/** Opens a page. The browser's own ways with a link work too, such as opening it in a new tab. */
export function PageLink({ to, label, className, onOpen, children }: PageLinkProps) {
  const leadsAway = useContext(LeadsAway);
  const open = (event: MouseEvent) => {
    if (event.metaKey || event.ctrlKey || event.shiftKey || event.altKey) return;
    event.preventDefault();
    if (onOpen?.() === false) return;
    if (to === navigator.address) return;
    if (!leadsAway) navigator.to(to);
    // A form that closes on the way may have lain above that very page.
    else leaving.toGo(() => to !== navigator.address && navigator.to(to));
  };
  return (
    <a
      href={navigator.prefix + to}
      aria-label={label}
      draggable={false}
      className={className}
      onPointerDown={() => navigator.prepare(to)}
      onClick={open}
    >
      {children}
    </a>
  );
}
