import { useEffect } from 'react';

import { rolePrefix } from '#/shared/session/opening';
import { side } from '#/shared/side/side';
import { useLayer } from '#/ui/layer';

import { awaitedCode } from './awaited-code';

/** Who looks something up for this page, or takes a photo, may find the app ended, and goes on here as with a code. */
export function useWayBack() {
  const layer = useLayer();
  const page = rolePrefix[side().role] + (layer.address ?? '');
  useEffect(() => {
    awaitedCode.keep(page, undefined);
    return () => {
      if (!layer.open) awaitedCode.forget();
    };
  }, [page, layer]);
}
