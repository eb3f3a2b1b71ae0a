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
    const title = ended && answer.token && navigator.address !== signInPage ? t('401') : undefined;
    if (ended || startsOver?.(answer)) navigator.replaceAll(signInPage);
    // A page in place of an answer comes from somebody on the way, such as a hotspot that wants a sign-in.
    const fromElsewhere = answer.statusCode === 200 && typeof answer.body === 'string';
    const text = fromElsewhere ? t('connection_to_api_server_failed') : textOf(answer);
    showMessage(text || title, { toast: !showDefaultToaster, title: text ? title : undefined });
  },
};
