/*
 * Provides the serviceman's request client, set up with the worker profile and registered until
 * sign-out.
 */
import { RequestClient } from '#/shared/api/request-client';
import { workerProfile } from '#/shared/api/worker-profile';
import { register } from '#/ui/registry';

export class SmApiClient extends RequestClient {
  constructor() {
    super(workerProfile);
  }
}

register(SmApiClient, { untilSignOut: true });
