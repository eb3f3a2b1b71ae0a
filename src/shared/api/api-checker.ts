import { morvaneSession } from '#/shared/session/session';
import { side } from '#/shared/side/side';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

import type { Answer } from './answer';

/** Tells the user why a request failed, and ends a session that the server no longer knows. */
export const ApiChecker = {
  checkApi(this: void, answer: Answer, showDefaultToaster = true) {
    const { signInPage, endSession, textOf, startsOver, handles } = side().failures;
    const refused = answer.statusCode === 401 && answer.token !== undefined;
    // If several requests get a 401, the first one ends the session. The others have an old token, so they
    // are ignored.
    if (refused && answer.token !== (morvaneSession.token ?? '')) return;
    if (handles?.(answer)) return;
    const ended = refused && endSession(answer);
    const { address } = navigator;
    if (ended || startsOver?.(answer)) navigator.replaceAll(signInPage);
    if (ended) return sayEnded(address);
    // An HTML page in place of JSON isn't from the server, but from something in between, such as a hotspot's
    // sign-in.
    const fromElsewhere = answer.statusCode === 200 && typeof answer.body === 'string';
    showMessage(fromElsewhere ? t('connection_to_api_server_failed') : textOf(answer), {
      toast: !showDefaultToaster,
    });
  },
};

/**
 * Tells the user that the session has ended. Customers go on as guests, so they get a button to sign in.
 * Providers and servicemen are at their sign-in page already.
 */
function sayEnded(address: string) {
  const { role, links } = side();
  const signIn = { label: t('sign_in'), run: () => navigator.to(links.signIn(address)) };
  showMessage(t('401'), { action: role === 'customer' ? signIn : undefined });
}
