import { useRef } from 'react';

import { useBackPress } from './layer';
import { showMessage, snackBarPlace } from './messages';
import { navigator } from './navigator';
import { t } from './texts';

interface PressAgain {
  /** Handles a back press and returns true, if there is something on the page to go back to. */
  before?: () => boolean;
  /** Callback for the second press, instead of leaving the app. */
  leave?: () => void;
}

const secondPressTime = 2000;

/** Makes the first back press on a start page only show a warning. A second one soon after leaves. */
export function usePressAgain({ before, leave }: PressAgain = {}) {
  const warned = useRef(-secondPressTime);
  useBackPress(() => {
    if (before?.()) return true;
    if (navigator.canGoBack) return false;
    const now = performance.now();
    if (now - warned.current < secondPressTime) {
      snackBarPlace.hide();
      leave?.();
      return leave ? true : 'leave';
    }
    warned.current = now;
    showMessage(t('back_press_again_to_exit'), { type: 'info' });
    return true;
  });
}
