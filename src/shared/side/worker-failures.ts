import { endExpiredSession } from '#/shared/session/device-token';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

import type { Side } from './side';

const signInPage = '/sign-in?page=splash';

/** The handling of failed requests in the provider's and the serviceman's app. */
export const workerFailures: Side['failures'] = {
  signInPage,
  textOf: ({ statusCode, message, statusText }) =>
    (statusCode === 500 || statusCode === 401 ? undefined : message) || statusText || t('500'),
  endSession: endExpiredSession,
  // Requests that were still running when the session ended get a 401 too. On the sign-in page, they cause no
  // message.
  handles: ({ statusCode, token }) =>
    statusCode === 401 && token === '' && navigator.address.startsWith('/sign-in'),
};
