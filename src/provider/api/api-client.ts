import type { Answer } from '#/shared/api/answer';
import { RequestClient } from '#/shared/api/request-client';
import { workerProfile } from '#/shared/api/worker-profile';
import { morvaneSession } from '#/shared/session/session';
import { register } from '#/ui/registry';

export class PvApiClient extends RequestClient {
  constructor() {
    super(workerProfile);
  }

  /**
   * After a 403, loads the roles again, because the business may have lost its access. `ProviderApp` then
   * leaves the app.
   */
  protected override deliver(answer: Answer) {
    if (answer.statusCode === 403) void morvaneSession.refreshRoles();
    return super.deliver(answer);
  }
}

register(PvApiClient, { untilSignOut: true });
