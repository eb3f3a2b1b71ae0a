import { RequestClient } from '#/shared/api/request-client';
import { workerProfile } from '#/shared/api/worker-profile';
import { register } from '#/ui/registry';

/** The provider app's road to the server. */
export class PvApiClient extends RequestClient {
  constructor() {
    super(workerProfile);
  }
}

register(PvApiClient, { keepAtSignOut: true });
