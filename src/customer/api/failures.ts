/*
 * Tells the shared answer checking how failures work on the customer's side: which text to show,
 * when to start over, which answers are dealt with here and how a session ends. A closed service
 * zone is handled here without ending the session.
 */
import { leaveZone } from '#/customer/feature/splash/check-place';
import { savedAddress } from '#/shared/address/saved-address';
import type { Answer } from '#/shared/api/answer';
import { capitalised } from '#/shared/form/string-parser';
import { endExpiredSession } from '#/shared/session/device-token';
import type { Side } from '#/shared/side/side';
import { t } from '#/ui/texts';

function textOf(answer: Answer) {
  const { statusCode, message, statusText, errors } = answer;
  if (statusCode === 1) return statusText;
  if (statusCode === 204) return t('information_not_found');
  if (statusCode === 429) return t('too_many_request');
  // Only 400 and 403 look at the error list; an empty list falls back to the message, and an empty
  // message to the general text.
  const first = statusCode === 400 || statusCode === 403 ? errors[0]?.message : undefined;
  const sentence = statusCode === 500 ? undefined : (first ?? message);
  return sentence ? capitalised(sentence) : t('500');
}

export const failures: Side['failures'] = {
  signInPage: '/',
  textOf,
  startsOver: ({ statusCode }) => statusCode === 204,
  handles(answer) {
    if (answer.code !== 'zone_404') return false;
    // The error says that Morvane has closed the customer's service zone. Look for another zone, unless the
    // customer has changed it meanwhile.
    if (answer.zone === savedAddress.read()?.zoneId) void leaveZone(answer.message);
    return true;
  },
  endSession: endExpiredSession,
};
