import { useBackPress } from '#/ui/layer';
import { leaving } from '#/ui/leaving';
import { navigator } from '#/ui/navigator';

export const fromNotification = 'fromNotification';

/**
 * Makes the back button lead home from a page that a notification has opened, unless a form has unsaved
 * changes. `from` is the page's URL parameter that says what has opened it.
 */
export const useBackToHome = (from: string | undefined) =>
  useBackPress(() => {
    if (from !== fromNotification || leaving.isHeld()) return false;
    navigator.replaceAll('/');
    return true;
  });
