/*
 * Decides which text a provider sees after a failed request, and ends the session if there is one.
 */
import { clearSharedData } from '#/shared/session/device-token';
import { morvaneSession } from '#/shared/session/session';
import type { Side } from '#/shared/side/side';
import { t } from '#/ui/texts';

/** What failed requests mean to a provider. */
export const failures: Side['failures'] = {
  signInPage: '/sign-in?page=splash',
  // With 500 or 401, the response's `message` is passed over for `statusText`.
  textOf: ({ statusCode, message, statusText }) =>
    (statusCode === 500 || statusCode === 401 ? undefined : message) || statusText || t('500'),
  endSession() {
    if (!morvaneSession.isLoggedIn) return false;
    clearSharedData();
    return true;
  },
};
