import { RequestClient } from '#/shared/api/request-client';
import { workerProfile } from '#/shared/api/worker-profile';
import { register } from '#/ui/registry';

/** Sends the requests of the serviceman's app. */
export class SmApiClient extends RequestClient {
  constructor() {
    super(workerProfile);
  }
}

register(SmApiClient, { untilSignOut: true });
