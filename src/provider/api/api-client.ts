import type { Answer } from '#/shared/api/answer';
import { RequestClient } from '#/shared/api/request-client';
import { workerProfile } from '#/shared/api/worker-profile';
import { morvaneSession } from '#/shared/session/session';
import { register } from '#/ui/registry';

/** The provider app's road to the server. */
export class PvApiClient extends RequestClient {
  constructor() {
    super(workerProfile);
  }

  /** Who may not do one thing may have lost the whole business: its app leaves when the roles say so. */
  protected override deliver(answer: Answer) {
    if (answer.statusCode === 403) void morvaneSession.refreshRoles();
    return super.deliver(answer);
  }
}

register(PvApiClient, { untilSignOut: true });
