/*
 * Sends the requests of SplashController; only the configuration goes through `fetchData` with a
 * source, the others are plain posts.
 */
import { type DataSourceEnum, DataSyncRepo } from '#/shared/store/data-sync-repo';

export class SplashRepo extends DataSyncRepo {
  getConfigData(source: DataSourceEnum) {
    // The stored copy must not depend on the account, because an offline start after a sign-in
    // still needs it.
    return this.fetchData('/api/v1/customer/config', source, {
      forEveryone: true,
      name: 'first_configuration',
    });
  }

  newsLetterSubscription(email: string) {
    return this.apiClient.postData('/api/v1/customer/subscribe-newsletter', { email });
  }

  addError404UrlToServer(url: string) {
    return this.apiClient.postData('/api/v1/customer/error-link', { url });
  }

  /** Sends the customer's language, which is in the request's headers. */
  updateLanguage(guestId: string) {
    return this.apiClient.postData('/api/v1/customer/change-language', { guest_id: guestId });
  }
}
