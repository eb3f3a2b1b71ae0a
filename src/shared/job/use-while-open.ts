import { useEffect } from 'react';

import { useLayer } from '#/ui/layer';

import type { WorkBooking } from './work-booking';

/** Closes a sheet that belongs to a job once nothing is left to do there, whoever has done it or got it. */
export function useWhileOpen({ completion: { canComplete } }: WorkBooking) {
  const layer = useLayer();
  useEffect(() => {
    if (!canComplete) layer.close();
  }, [canComplete, layer]);
}
