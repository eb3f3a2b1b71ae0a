import { useRef } from 'react';

import { useBackPress } from './layer';
import { showMessage, snackBarPlace } from './messages';
import { navigator } from './navigator';
import { t } from './texts';

interface PressAgain {
  /** Deals with a press by itself while there is something to go back to. */
  before?: () => boolean;
  /** What the second press does; without it the app is left. */
  leave?: () => void;
}

const secondPressTime = 2000;

/** On a first page one press back only warns; a second one soon after leaves. */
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
