import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { digits } from './texts';

/** Small red number at the corner of an icon, hidden at 0. Screen readers skip it. */
export const Badge = observer(function Badge({ count, children }: { count: number; children: ReactNode }) {
  return (
    <span className="relative inline-grid">
      {children}
      {count > 0 && (
        <span
          key={count}
          aria-hidden
          className="message-from-bottom bg-danger-ground absolute -end-2 -top-2 grid h-4.5 min-w-4.5 place-items-center rounded-full px-1 text-[min(var(--size-tiny),12px)] leading-none font-semibold text-white"
        >
          {digits(count > 99 ? '99+' : count)}
        </span>
      )}
    </span>
  );
});

/** Number of a `Badge` as hidden text for screen readers, which skip the badge itself. */
export const HeardCount = observer(function HeardCount({ count }: { count: number }) {
  return count > 0 && <span className="sr-only">{digits(count)}</span>;
});
