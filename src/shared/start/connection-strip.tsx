/*
 * Wraps the app in a column with a strip on top that reports the connection. The strip starts from
 * the current connectivity and then follows its events: it stays red while the connection is lost,
 * and turns green for three seconds when it is back. The children stay mounted in all three
 * states, because only the class of their container changes.
 */
import { Wifi, WifiOff } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useState } from 'react';

import { isOnline, onConnectivity } from '#/platform/connectivity';
import { useDarkHead } from '#/ui/dark-head';
import { t } from '#/ui/texts';

/** Shows above the app that there is no connection, and for a moment when it is back. */
export const ConnectionStrip = observer(function ConnectionStrip({ children }: { children: ReactNode }) {
  const [state, setState] = useState<'usual' | 'lost' | 'back'>(isOnline() ? 'usual' : 'lost');
  useDarkHead(state !== 'usual');
  useEffect(() => onConnectivity((online) => setState(online ? 'back' : 'lost')), []);
  // The cleanup matters if the connection drops again within the three seconds: without it, the
  // old timer would hide the red strip.
  useEffect(() => {
    if (state !== 'back') return undefined;
    const timer = setTimeout(() => setState('usual'), 3000);
    return () => clearTimeout(timer);
  }, [state]);

  const Icon = state === 'lost' ? WifiOff : Wifi;
  // While the strip shows, it pads for the safe area itself, so the children get a `--safe-top` of
  // 0 and don't leave that space twice.
  return (
    <div className="absolute inset-0 flex flex-col">
      <div role="status" aria-live="polite">
        {state !== 'usual' && (
          <p
            className={`text-small flex items-center justify-center gap-2 px-4 pt-[calc(var(--safe-top)+5px)] pb-[5px] font-medium text-white ${state === 'lost' ? 'bg-[#a32630]' : 'bg-[#0b6b3a]'}`}
          >
            <Icon size={14} aria-hidden />
            {t(state === 'lost' ? 'no_connection' : 'connected')}
          </p>
        )}
      </div>
      <div className={`relative min-h-0 flex-1 ${state === 'usual' ? '' : '[--safe-top:0px]'}`}>
        {children}
      </div>
    </div>
  );
});
