import { savedAddress } from '#/customer/common/saved-address';
import { languageKey } from '#/mode/mode-strings';
import { morvaneSession } from '#/mode/session';
import { preferences } from '#/platform/preferences';
import { type ClientProfile, RequestClient } from '#/shared/api/request-client';
import { register } from '#/ui/registry';
import { t } from '#/ui/texts';

export const guestIdKey = 'guest_id';

const profile: ClientProfile = {
  headers: () => ({
    'Content-Type': 'application/json; charset=UTF-8',
    zoneId: savedAddress.read()?.zoneId ?? '',
    'X-localization': preferences.text(languageKey) ?? 'bn',
    ...morvaneSession.authHeader,
    guest_id: preferences.text(guestIdKey) ?? '',
  }),
  noAnswer: () => t('connection_to_api_server_failed'),
  errorText: (answer) => answer.code ?? answer.message,
};

/** The customer app's road to the server. */
export class ApiClient extends RequestClient {
  constructor() {
    super(profile);
  }
}

register(ApiClient, () => new ApiClient(), { keepAtSignOut: true });
