import { useEffect } from 'react';

import { useLayer } from '#/ui/layer';

import type { WorkBooking } from './work-booking';

/** Closes a sheet that helps to complete a booking once there is nothing left to complete, whoever has done it. */
export function useWhileOpen({ completion: { canComplete } }: WorkBooking) {
  const layer = useLayer();
  useEffect(() => {
    if (!canComplete) layer.close();
  }, [canComplete, layer]);
}
