import { navigator } from '#/ui/navigator';

import { modeController } from './mode-controller';

let handled = false;

/**
 * Handles the back arrow of the sign-in pages: goes one page back, or leaves the role's app from its first
 * page.
 */
export function handleAuthBack() {
  // One press can be reported twice, by the arrow and by the device. The second report is ignored.
  if (handled) return;
  handled = true;
  setTimeout(() => {
    handled = false;
  });
  if (navigator.canGoBack) navigator.back();
  else modeController.goBack();
}
