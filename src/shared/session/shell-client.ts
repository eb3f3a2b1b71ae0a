import { RequestClient } from '#/shared/api/request-client';
import { texts } from '#/ui/texts';

import { guestId } from './guest-id';
import { morvaneSession } from './session';

/** For a view that must hear nothing more once it is left. */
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

/** For what must be asked whether a role app runs or not; those bring clients of their own. */
export const shellClient = makeShellClient();
