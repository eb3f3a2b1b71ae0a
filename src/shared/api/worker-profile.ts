import { morvaneSession } from '#/shared/session/session';
import { t, texts } from '#/ui/texts';

import type { ClientProfile } from './request-client';

/** HTTP headers and error texts for requests of the provider's and the serviceman's app. */
export const workerProfile: ClientProfile = {
  headers: () => ({
    'Content-Type': 'application/json; charset=UTF-8',
    'X-localization': texts.language,
    ...morvaneSession.authHeader,
  }),
  noAnswer: () => t('connection_to_api_server_failed'),
  errorText: (answer) => answer.errors[0]?.message ?? answer.message,
};
