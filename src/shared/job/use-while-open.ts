import { useEffect } from 'react';

import { useLayer } from '#/ui/layer';

import type { WorkBooking } from './work-booking';

/** Closes a job's sheet once the job can't be completed any more, such as when somebody else has done it. */
export function useWhileOpen({ completion: { canComplete } }: WorkBooking) {
  const layer = useLayer();
  useEffect(() => {
    if (!canComplete) layer.close();
  }, [canComplete, layer]);
}
