import { type ClientProfile, RequestClient } from '#/shared/api/request-client';
import { morvaneSession } from '#/shared/session/session';
import { register } from '#/ui/registry';
import { t, texts } from '#/ui/texts';

const profile: ClientProfile = {
  headers: () => ({
    'Content-Type': 'application/json; charset=UTF-8',
    'X-localization': texts.language,
    ...morvaneSession.authHeader,
  }),
  noAnswer: () => t('connection_to_api_server_failed'),
  errorText: (answer) => answer.errors[0]?.message ?? answer.message,
};

/** The provider app's road to the server. */
export class PvApiClient extends RequestClient {
  constructor() {
    super(profile);
  }
}

register(PvApiClient, { keepAtSignOut: true });
