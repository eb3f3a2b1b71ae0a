import { RequestClient } from '#/shared/api/request-client';
import { texts } from '#/ui/texts';

import { guestId } from './guest-id';
import { morvaneSession } from './session';

/** Makes a client for one component, so that `dispose` stops only the requests of this component. */
export const makeShellClient = () =>
  new RequestClient({
    headers: () => ({
      'Content-Type': 'application/json; charset=UTF-8',
      'X-localization': texts.language,
      ...morvaneSession.authHeader,
      guest_id: guestId(),
    }),
    noAnswer: () => '',
    errorText: () => undefined,
  });

/** API client for requests that may be sent before a role's app runs. Each role's app has its own client. */
export const shellClient = makeShellClient();
