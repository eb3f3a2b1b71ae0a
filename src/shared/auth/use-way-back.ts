import { useEffect } from 'react';

import { rolePrefix } from '#/shared/session/opening';
import { side } from '#/shared/side/side';
import { useLayer } from '#/ui/layer';

import { awaitedCode } from './awaited-code';

/**
 * Remembers the page while the user is in another app, for example to take a photo. If Android ends this app
 * meanwhile, the next start opens the page again.
 */
export function useReopenAfterRestart() {
  const layer = useLayer();
  const page = rolePrefix[side().role] + (layer.address ?? '');
  useEffect(() => {
    awaitedCode.keep(page, undefined);
    return () => {
      if (!layer.open) awaitedCode.forget();
    };
  }, [page, layer]);
}
