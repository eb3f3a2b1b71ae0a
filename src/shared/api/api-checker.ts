import { morvaneSession } from '#/shared/session/session';
import { side } from '#/shared/side/side';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

import type { Answer } from './answer';

/** Tells the user why a request failed, and ends a session that the server no longer knows. */
export const ApiChecker = {
  /** Takes every answer that isn't what its caller wanted. */
  checkApi(this: void, answer: Answer, showDefaultToaster = true) {
    const { signInPage, endSession, textOf, startsOver, mends } = side().failures;
    const refused = answer.statusCode === 401 && answer.token !== undefined;
    // Of several refusals only the first finds its token in use; the others say nothing about who is here now.
    if (refused && answer.token !== (morvaneSession.token ?? '')) return;
    if (mends?.(answer)) return;
    const ended = refused && endSession(answer);
    const { address } = navigator;
    if (ended || startsOver?.(answer)) navigator.replaceAll(signInPage);
    if (ended) return sayEnded(address);
    // A page in place of an answer comes from somebody on the way, such as a hotspot that wants a sign-in.
    const fromElsewhere = answer.statusCode === 200 && typeof answer.body === 'string';
    showMessage(fromElsewhere ? t('connection_to_api_server_failed') : textOf(answer), {
      toast: !showDefaultToaster,
    });
  },
};

/** Those who work are at their sign-in by now; customers go on as guests, unless they want to go back to where they were. */
function sayEnded(address: string) {
  const { role, links } = side();
  const signIn = { label: t('sign_in'), run: () => navigator.to(links.signIn(address)) };
  showMessage(t('401'), { action: role === 'customer' ? signIn : undefined });
}
