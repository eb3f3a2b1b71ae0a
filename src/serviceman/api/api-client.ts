import { RequestClient } from '#/shared/api/request-client';
import { workerProfile } from '#/shared/api/worker-profile';
import { register } from '#/ui/registry';

/** The serviceman app's road to the server. */
export class SmApiClient extends RequestClient {
  constructor() {
    super(workerProfile);
  }
}

register(SmApiClient, { untilSignOut: true });
