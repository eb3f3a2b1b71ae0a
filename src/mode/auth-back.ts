import { navigator } from '#/ui/navigator';

import { modeController } from './mode-controller';

let handled = false;

/** The back arrow of the sign-in pages: one page back, else to where the page was opened from. */
export function handleAuthBack() {
  // One press can arrive twice, from the arrow and from the device.
  if (handled) return;
  handled = true;
  setTimeout(() => {
    handled = false;
  });
  if (navigator.canGoBack) navigator.back();
  else modeController.goBack();
}
