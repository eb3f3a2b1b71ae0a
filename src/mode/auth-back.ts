import { navigator } from '#/ui/navigator';

import { modeController } from './mode-controller';

let handled = false;

/**
 * Handles the back arrow of the sign-in pages: goes one page back, or leaves the role's app from its first
 * page.
 */
export function handleAuthBack() {
  // The back arrow and the device's back button both call this. Ignore a second call at the same moment, or
  // the user could go back twice.
  if (handled) return;
  handled = true;
  setTimeout(() => {
    handled = false;
  });
  if (navigator.canGoBack) navigator.back();
  else modeController.goBack();
}
