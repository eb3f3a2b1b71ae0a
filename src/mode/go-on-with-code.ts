import { awaitedCode } from '#/shared/auth/awaited-code';
import { rememberSignInPage } from '#/shared/auth/sign-in-pages';
import { opening, roleOf, rolePrefix } from '#/shared/session/opening';

import { type AppMode, modeController } from './mode-controller';

/**
 * Reopens the page for a one-time code that was open when the app ended. Returns whether a page was reopened.
 */
export function goOnWithCode(chosen: AppMode) {
  const { page } = awaitedCode.read();
  const role = roleOf(page ?? '');
  if (!page || (chosen === 'customer' && role !== 'customer')) return false;
  rememberSignInPage(page.slice(rolePrefix[role].length));
  opening.ask([`${rolePrefix[role]}/sign-in`, page]);
  if (role === 'customer') modeController.enterMode('customer', { forProvider: chosen === 'provider' });
  else modeController.enterRole(role);
  return true;
}
