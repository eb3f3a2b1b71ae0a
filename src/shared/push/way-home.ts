import { useBackPress } from '#/ui/layer';
import { navigator } from '#/ui/navigator';

export const fromNotification = 'fromNotification';

/** What a notification has opened leads home, whatever was open before; `from` says where a page was opened from. */
export const useWayHome = (from: string | undefined) =>
  useBackPress(() => {
    if (from !== fromNotification) return false;
    navigator.replaceAll('/');
    return true;
  });
