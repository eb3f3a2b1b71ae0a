import { sessionRanOut } from '#/shared/session/device-token';
import { t } from '#/ui/texts';

import type { Side } from './side';

/** What failed requests mean to those who work for a business. */
export const workerFailures: Side['failures'] = {
  signInPage: '/sign-in?page=splash',
  textOf: ({ statusCode, message, statusText }) =>
    (statusCode === 500 || statusCode === 401 ? undefined : message) || statusText || t('500'),
  endSession: sessionRanOut,
};
