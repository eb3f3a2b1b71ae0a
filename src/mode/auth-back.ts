import { navigator } from '#/ui/navigator';

import { modeController } from './mode-controller';

let handled = false;

/** Handles the back arrow of the sign-in pages: goes one page back, or to where the role's app was opened from. */
export function handleAuthBack() {
  // One press can be reported twice, by the arrow and by the device.
  if (handled) return;
  handled = true;
  setTimeout(() => {
    handled = false;
  });
  if (navigator.canGoBack) navigator.back();
  else modeController.goBack();
}
