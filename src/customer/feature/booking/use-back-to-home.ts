import { useBackPress } from '#/ui/layer';
import { navigator } from '#/ui/navigator';

/** What a notification has opened leads home, whatever was open before. */
export function useBackToHome(fromPage: string | undefined) {
  useBackPress(() => {
    if (fromPage !== 'fromNotification') return false;
    navigator.replaceAll('/');
    return true;
  });
}
