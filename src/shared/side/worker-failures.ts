import { sessionRanOut } from '#/shared/session/device-token';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

import type { Side } from './side';

const signInPage = '/sign-in?page=splash';

/** What failed requests mean to those who work for a business. */
export const workerFailures: Side['failures'] = {
  signInPage,
  textOf: ({ statusCode, message, statusText }) =>
    (statusCode === 500 || statusCode === 401 ? undefined : message) || statusText || t('500'),
  endSession: sessionRanOut,
  // Nobody works as a guest: what was still being loaded when the session ended has nothing to add to that.
  mends: ({ statusCode, token }) =>
    statusCode === 401 && token === '' && navigator.address.startsWith('/sign-in'),
};
