import { useRef } from 'react';

import { useBackPress } from './layer';
import { showMessage, snackBarPlace } from './messages';
import { navigator } from './navigator';
import { t } from './texts';

interface PressAgain {
  /**
   * Called first at each back press. Returns true if it has done something, such as opening the first tab.
   */
  before?: () => boolean;
  /** Callback for the second back press. Without it, that press leaves the app. */
  leave?: () => void;
}

const secondPressTime = 2000;

/**
 * Makes the first back press on the only open page show a warning. Only a second one within 2 s leaves the
 * app.
 */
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
