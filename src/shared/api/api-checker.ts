import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

import type { Answer } from './answer';

/** What tells one side's handling of failed requests from another's. */
export interface CheckerPolicy {
  /** Where a session that has ended leads. */
  signInPage: string;
  /** The token that is in use now, empty for a guest. */
  token(): string;
  /** Ends the session on this device; false when there was nothing to end. */
  endSession(answer: Answer): boolean;
  /** What the user reads about a failure. */
  textOf(answer: Answer): string | undefined;
  /** Whether what was asked for is gone, so that the user has to start over. */
  startsOver?(answer: Answer): boolean;
}

/** Tells the user why a request failed, and ends a session that the server no longer knows. */
export const apiChecker = (policy: CheckerPolicy) => ({
  checkApi(this: void, answer: Answer, showDefaultToaster = true) {
    const refused = answer.statusCode === 401 && answer.token !== undefined;
    // Of several refusals only the first finds its token in use; the others say nothing about who is here now.
    if (refused && answer.token !== policy.token()) return;
    const ended = refused && policy.endSession(answer);
    const title = ended && answer.token && navigator.address !== policy.signInPage ? t('401') : undefined;
    if (ended || policy.startsOver?.(answer)) navigator.replaceAll(policy.signInPage);
    // A page in place of an answer comes from somebody on the way, such as a hotspot that wants a sign-in.
    const fromElsewhere = answer.statusCode === 200 && typeof answer.body === 'string';
    const text = fromElsewhere ? t('connection_to_api_server_failed') : policy.textOf(answer);
    showMessage(text || title, { toast: !showDefaultToaster, title: text ? title : undefined });
  },
});
