import { preferences } from '#/platform/preferences';
import { savedAddress } from '#/shared/address/saved-address';
import { type ClientProfile, RequestClient } from '#/shared/api/request-client';
import { languageKey, storedLanguage } from '#/shared/language/stored-language';
import { guestId } from '#/shared/session/guest-id';
import { morvaneSession } from '#/shared/session/session';
import { register } from '#/ui/registry';
import { t } from '#/ui/texts';

const profile: ClientProfile = {
  headers: () => ({
    'Content-Type': 'application/json; charset=UTF-8',
    zoneId: savedAddress.read()?.zoneId ?? '',
    'X-localization': preferences.text(languageKey) ?? 'bn',
    ...morvaneSession.authHeader,
    guest_id: guestId(),
  }),
  noAnswer: () => t('connection_to_api_server_failed'),
  errorText: (answer) => answer.code ?? answer.message,
};

/**
 * Headers of requests that must not contain the customer's zone and token, such as sign-ins and address
 * searches.
 */
export const neutralHeaders = {
  'Content-Type': 'application/json; charset=UTF-8',
  zoneId: 'configuration',
  // Sends the app's language. Without this line, browsers would send the phone's language.
  get 'Accept-Language'() {
    return storedLanguage();
  },
};

export class ApiClient extends RequestClient {
  constructor() {
    super(profile);
  }
}

register(ApiClient, { untilSignOut: true });
