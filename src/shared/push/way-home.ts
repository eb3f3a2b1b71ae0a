import { useBackPress } from '#/ui/layer';
import { leaving } from '#/ui/leaving';
import { navigator } from '#/ui/navigator';

export const fromNotification = 'fromNotification';

/**
 * What a notification has opened leads home, whatever was open before, unless a form there has changes that would be lost;
 * `from` says where a page was opened from.
 */
export const useWayHome = (from: string | undefined) =>
  useBackPress(() => {
    if (from !== fromNotification || leaving.isHeld()) return false;
    navigator.replaceAll('/');
    return true;
  });
