import { useEffect } from 'react';

import { rolePrefix } from '#/shared/session/opening';
import { side } from '#/shared/side/side';
import { useLayer } from '#/ui/layer';

import { awaitedCode } from './awaited-code';

/** Who looks something up for this page, or takes a photo, may find the app ended, and goes on here as with a code. */
export function useWayBack() {
  const page = rolePrefix[side().role] + (useLayer().address ?? '');
  useEffect(() => {
    awaitedCode.keep(page, undefined);
    return awaitedCode.forget;
  }, [page]);
}
