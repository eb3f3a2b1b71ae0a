import { type MouseEvent, type ReactNode, useContext } from 'react';

import { LeadsAway, leaving } from './leaving';
import { navigator } from './navigator';

interface PageLinkProps {
  to: string;
  /** Name for screen readers, if the link's text is missing or says too little. */
  label?: string;
  className?: string;
  /** Callback for a tap, before the page opens. If it returns false, the page doesn't open. */
  onOpen?: () => unknown;
  children: ReactNode;
}

/** Link to a page of the app. The browser's own functions work too, such as opening it in a new tab. */
export function PageLink({ to, label, className, onOpen, children }: PageLinkProps) {
  const leadsAway = useContext(LeadsAway);
  const open = (event: MouseEvent) => {
    if (event.metaKey || event.ctrlKey || event.shiftKey || event.altKey) return;
    event.preventDefault();
    if (onOpen?.() === false) return;
    if (to === navigator.address) return;
    if (!leadsAway) navigator.to(to);
    // The linked page may already be open below the pages that `toGo` closes.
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
