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
   * After a response with status 403, loads the account's roles again: the business may have lost its access.
   * If it has, the provider's app closes.
   */
  protected override deliver(answer: Answer) {
    if (answer.statusCode === 403) void morvaneSession.refreshRoles();
    return super.deliver(answer);
  }
}

register(PvApiClient, { untilSignOut: true });
