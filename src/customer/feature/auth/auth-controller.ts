import { ApiClient } from '#/customer/api/api-client';
import { morvaneSession } from '#/mode/session';
import { find, register } from '#/ui/registry';

import { clearSharedData } from './sign-out';

export class AuthController {
  constructor(private readonly apiClient: ApiClient) {}

  get isLoggedIn() {
    return morvaneSession.isLoggedIn;
  }

  /** Tells the server. Comes before `clearSharedData`, so that it still leaves with the token. */
  async logOut() {
    await this.apiClient.postData('/api/v1/customer/auth/logout', {});
  }

  readonly clearSharedData = clearSharedData;
}

register(AuthController, () => new AuthController(find(ApiClient)));
