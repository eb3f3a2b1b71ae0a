/*
 * Ends the session first, then replaces all pages with the start page.
 */
import { endSession } from '#/shared/session/device-token';
import { navigator } from '#/ui/navigator';

export function signOut() {
  endSession();
  navigator.replaceAll('/');
}
