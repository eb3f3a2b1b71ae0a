import { observer } from 'mobx-react-lite';
import { useEffect, useEffectEvent, useState } from 'react';

import { onConnectivity } from '#/platform/connectivity';
import { Button } from '#/ui/button';
import { FailedDrawing } from '#/ui/pictures/failed-drawing';
import { word } from '#/ui/words';

import { Spinner } from './spinner';

/** Placeholder for a page that is loading. The spinner only appears after 0.3 s. */
export function LoadingView() {
  const [late, setLate] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setLate(true), 300);
    return () => clearTimeout(timer);
  }, []);
  return (
    <div role="status" className="grid min-h-40 flex-1 place-items-center">
      <span className="sr-only">{word('loading')}</span>
      {late && <Spinner size={36} />}
    </div>
  );
}

/** Message that a page is still loading, with a retry button in case the connection is broken. */
export function SlowView({ retry }: { retry: () => void }) {
  return (
    <div role="status" className="m-auto flex max-w-sm flex-col items-center gap-4 p-8 text-center">
      <Spinner size={36} />
      <p className="text-hint">{word('still_loading')}</p>
      <Button look="plain" onClick={retry}>
        {word('try_again')}
      </Button>
    </div>
  );
}

interface FailedProps {
  retry: () => void;
  reason?: string | undefined;
}

/**
 * Message that a page couldn't be loaded, with a retry button. Also retries when the device is online again.
 */
export const FailedView = observer(function FailedView({ retry, reason }: FailedProps) {
  const again = useEffectEvent(retry);
  useEffect(() => onConnectivity((online) => online && again()), []);
  return (
    <div
      role="alert"
      className="m-auto flex max-w-sm flex-1 flex-col items-center justify-center gap-2 p-8 text-center wrap-anywhere"
    >
      <FailedDrawing />
      <p className="text-large font-medium">{word('not_loaded')}</p>
      <p className="text-hint text-default">{reason || word('check_connection')}</p>
      <Button look="outlined" className="mt-4" onClick={retry}>
        {word('try_again')}
      </Button>
    </div>
  );
});
